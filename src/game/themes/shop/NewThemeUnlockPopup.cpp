#include "game/themes/shop/NewThemeUnlockPopup.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/liveops/content/ThemeItemHelper.h"

namespace game {
namespace {

constexpr float DefaultMinimizeDuration = 0.6f;
constexpr float DefaultHoldDuration = 2;

}  // namespace

void NewThemeUnlockPopup::OnSet(const engine::Any& given) {
    const auto* gift = given.Find<NewThemePopupData>();
    if (!gift) return OnClose();
    gift_ = *gift;
    _isMinimizing = false;
    _popupRectTransform->SetLocalPosition(engine::Vec3(0));
    _popupRectTransform->SetLocalScale(engine::Vec3(1));
    for (const auto& part : _groupHideObjs) part->SetActive(true);
    LoadCover();
}

engine::Task<> NewThemeUnlockPopup::LoadCover() {
    _themeImageDisplay->Owner().SetActive(false);
    _themeImageDisplay->sprite = co_await ThemeItemHelper::FindThemeIconAsync(gift_.ThemeId);
    _themeImageDisplay->Owner().SetActive(static_cast<bool>(_themeImageDisplay->sprite));
}

void NewThemeUnlockPopup::OnAfterShow() {
    SVView::OnAfterShow();
    PlaySequence(false);
}

void NewThemeUnlockPopup::PlaySequence(bool playImmediately) {
    if (_isMinimizing) return;
    _sequence.Kill();
    if (playImmediately) return Minimize();
    const float hold = gift_.HoldDuration > 0 ? gift_.HoldDuration : DefaultHoldDuration;
    _sequence = engine::After(hold, {this, &NewThemeUnlockPopup::Minimize}).SetLife(*this);
}

void NewThemeUnlockPopup::Minimize() {
    _isMinimizing = true;
    for (const auto& part : _groupHideObjs) part->SetActive(false);
    engine::Entity& panel = *_popupRectTransform;
    const float seconds = gift_.MinimizeDuration > 0 ? gift_.MinimizeDuration : DefaultMinimizeDuration;
    engine::Sequence flight;
    flight.Append(engine::ScaleTo(panel, 0, seconds).SetEase(engine::Ease::InQuad));
    if (gift_.TargetScreenPoint) {
        const engine::Vec2 card = engine::Canvas::PointOn(*panel.Parent(), *gift_.TargetScreenPoint);
        flight.Join(engine::MoveLocalTo(panel, {card, 0}, seconds).SetEase(engine::Ease::InOutCubic));
    }
    _sequence = flight.OnComplete({this, &NewThemeUnlockPopup::OnClose});
}

// However it is closed, the card opens.
void NewThemeUnlockPopup::OnClose() {
    _sequence.Kill();
    if (const auto complete = std::exchange(gift_.OnAnimationComplete, {})) complete();
    SVView::OnClose();
}

}  // namespace game
