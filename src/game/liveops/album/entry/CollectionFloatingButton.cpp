#include "game/liveops/album/entry/CollectionFloatingButton.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/player/GlobalService.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using engine::Vec2;

namespace {

const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }
std::string Text(Vec2 vector) { return engine::Format("({0:F2}, {1:F2})", vector.x, vector.y); }

}  // namespace

// ---------------------------------------------------------------- coming and going
void CollectionFloatingButton::OnCreated() {
    if (GlobalService::Instance().isGamePlay) Owner().SetActive(false);
}

void CollectionFloatingButton::OnFirstFrame() {
    if (!_rectTransform) _rectTransform = engine::RectBox::Of(Owner());
    if (!_imageBtn) _imageBtn = Owner().Get<engine::Image>();
    if (!_canvas) _canvas = engine::Canvas::Of(Owner());
    if (!_button) _button = Owner().Get<engine::Button>();
    ActiveButton(false);
    if (!_analytic) _analytic.emplace(_manager);
    _button->clicked += {this, &CollectionFloatingButton::OnClick};
    Subscribe();
    _rectTransform->SetAnchoredPosition({(ScreenSize().x - _rectTransform->Width()) / 2, 0});
}

void CollectionFloatingButton::OnDestroyed() {
    revealClosed_.Dispose();
    if (_analytic) _analytic->Dispose();
}

void CollectionFloatingButton::Subscribe() {
    revealClosed_.Dispose();
    revealClosed_ =
        _signalBus->Subscribe<OnCollectionRevealPopupClose>({this, &CollectionFloatingButton::OnRevealClosed});
    messages_.Clear();
    for (const MessageBusType type :
         {MessageBusType::LoadToGameplay, MessageBusType::OnSceneLoaded, MessageBusType::OnChangeScene,
          MessageBusType::OnPopupClose, MessageBusType::OnPopupOpen, MessageBusType::OnChangeSceneType})
        messages_.Add(type, {this, &CollectionFloatingButton::OnMessage});
    const bool isDone = _manager->IsTutorialDone();
    LogV2::Log(std::string("CollectionFloatingButton Start: ") + TrueOrFalse(isDone));
    ActiveButton(isDone && SceneManager::CurrentScene() == Scenes::MergeSceneUI_3);
}

// It is seen only over the list of songs, and while there is something in the pack.
void CollectionFloatingButton::ActiveButton(bool isActive) const {
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    isActive = isActive && !GlobalService::Instance().isGamePlay && _manager->ArtistFragment() > 0 &&
               (tab == MergeSceneType::HOME || tab == MergeSceneType::NONE);
    LogV2::Log(std::string("ActiveButton: ") + TrueOrFalse(isActive));
    _imageBtn->Owner().SetActive(isActive);
}

void CollectionFloatingButton::OnMessage(const Message& message) {
    switch (message.messageType) {
        case MessageBusType::OnPopupOpen:
            if (!_isShowingCollectionTutorial) ActiveButton(false);
            break;
        case MessageBusType::OnChangeScene:
            LogV2::Log("OnChangeScene: " + engine::KeyToText(message.data.Or(Scenes::IntroScene)));
            ActiveButton(false);
            break;
        case MessageBusType::OnSceneLoaded:
            ActiveButton(message.data.Or(Scenes::IntroScene) != Scenes::GamePlay && _manager->IsTutorialDone());
            break;
        case MessageBusType::OnChangeSceneType:
        case MessageBusType::OnPopupClose: StartStep(AfterPopupClose()); break;
        default: ActiveButton(false);
    }
}

engine::Routine CollectionFloatingButton::AfterPopupClose() {
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    const bool isCovered = SV_Root::Instance().HavePopupOrScreen(), isDone = _manager->IsTutorialDone();
    LogV2::Log(std::string("OnPopupClose: ") + TrueOrFalse(isCovered) + " " + TrueOrFalse(isDone));
    ActiveButton(!isCovered && isDone);
}

void CollectionFloatingButton::OnRevealClosed(const OnCollectionRevealPopupClose&) {
    if (!_manager->IsTutorialDone()) _isShowingCollectionTutorial = true;
    ActiveButton(true);
}

void CollectionFloatingButton::OnClick() {
    if (_isDragging) return;
    _isShowingCollectionTutorial = false;
    SV_Root& views = SV_Root::Instance();
    views.CloseAllPopup();
    views.CloseAllView(TypeView::SCREEN);
    views.CloseAllView(TypeView::OVERLAY);
    LogV2::Log("Manager: ArtistCollectionManager");
    views.LoadScreen(PopupID::CollectionScreen, CollectionGeneralPopupData{_manager, _signalBus});
    if (_manager->ArtistFragment() > 0) _signalBus->Fire(OnRewardArtistFragment());
    _analytic->LogStickerIconClick();
    ActiveButton(false);
}

// ---------------------------------------------------------------- dragging
Vec2 CollectionFloatingButton::OnCanvas(Vec2 finger) const {
    return engine::Canvas::PointOn(*_rectTransform->Owner().Parent(), finger);
}

void CollectionFloatingButton::OnBeginDrag(const engine::PointerEvent& event) {
    _isDragging = true;
    _snapTween.Kill();
    _dragOffset = OnCanvas(event.press.screen) - _rectTransform->AnchoredPosition();
    _imageBtn->SetAlpha(DRAG_ALPHA);
}

void CollectionFloatingButton::OnDrag(const engine::PointerEvent& event) {
    if (_isDragging) _rectTransform->SetAnchoredPosition(OnCanvas(event.current.screen) - _dragOffset);
}

void CollectionFloatingButton::OnEndDrag(const engine::PointerEvent&) {
    if (!std::exchange(_isDragging, false)) return;
    _imageBtn->SetAlpha(NORMAL_ALPHA);
    const Vec2 now = _rectTransform->AnchoredPosition(), target = CalculateSnapPosition(now);
    LogV2::Log("snapPosition: " + Text(target));
    const Vec2 way = target - now;
    if (glm::dot(way, way) >= 1e-10f) SnapToEdge(target);
}

Vec2 CollectionFloatingButton::ScreenSize() const {
    const engine::RectBox* box = _canvas ? engine::RectBox::Of(_canvas->Owner()) : nullptr;
    return box ? box->Size() : Vec2(1080, 2340);
}

Vec2 CollectionFloatingButton::CalculateSnapPosition(Vec2 currentPosition) const {
    const Vec2 half = _rectTransform->Size() / 2.0f, edge = ScreenSize() / 2.0f - half;
    LogV2::Log("buttonHalfSize: " + Text(half));
    currentPosition = glm::clamp(currentPosition, -edge, edge);  // a finger can take it beyond the edge
    const std::array distances{std::abs(currentPosition.x + edge.x), std::abs(currentPosition.x - edge.x),
                               std::abs(currentPosition.y - edge.y), std::abs(currentPosition.y + edge.y)};
    const auto nearest = std::ranges::min_element(distances);
    if (*nearest > _snapDistance) return currentPosition;
    const Vec2 targets[] = {{-edge.x, currentPosition.y},
                            {edge.x, currentPosition.y},
                            {currentPosition.x, edge.y},
                            {currentPosition.x, -edge.y}};
    return targets[nearest - distances.begin()];
}

void CollectionFloatingButton::SnapToEdge(Vec2 target) {
    if (!_enableSnapping) return;
    _snapTween.Kill();
    _snapTween = engine::SlideTo(*_rectTransform, target, _snapDuration).SetEase(engine::Ease::OutBack);
}

void CollectionFloatingButton::SnapToEdge(int edge) {
    const Vec2 now = _rectTransform->AnchoredPosition(), most = ScreenSize() / 2.0f - _rectTransform->Size();
    const Vec2 targets[] = {{-most.x, now.y}, {most.x, now.y}, {now.x, most.y}, {now.x, -most.y}};
    SnapToEdge(edge >= 0 && edge < 4 ? targets[edge] : Vec2(0));
}

}  // namespace game
