#include "game/home/bars/HomeTabButton.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/layout/LayoutItem.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/home/HomeHelpers.h"
#include "game/home/tabs/ContentSceneController.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void HomeTabButton::OnCreated() {
    TabButton::OnCreated();
    _button = Owner().Get<engine::Button>();
    if (_button) _button->clicked += {this, &HomeTabButton::OnClickBtn};
    ShowIfSet(_activeBG, false);
    _originalPreferredWidth = _layoutElement->preferred.x;
}

void HomeTabButton::SetActive(bool isActive) {
    if (_displayText) _displayText->color = isActive ? engine::Color{1, 1, 1, 1} : _inactiveColor;
    if (_button) _button->SetInteractable(!isActive);
    if (_tweenAnimation) _tweenAnimation->SetEnabled(isActive);
    FadeAnim(_iconActive, isActive);
    FadeAnim(_iconInactive, !isActive);
    FadeAnim(_displayText, !isActive);
    FadeAnim(_activeBG, isActive);
}

void HomeTabButton::FadeAnim(const engine::Ref<engine::Graphic>& graphic, bool isActive) const {
    if (!graphic) return;
    if (isActive) graphic->Owner().SetActive(true);
    engine::TheTweens().Kill(*graphic);
    engine::Tween fade = engine::FadeTo(*graphic, isActive ? 1 : 0, 0.2).SetLife(Owner());
    if (!isActive) fade.OnComplete([graphic] { graphic->Owner().SetActive(false); });
}

void HomeTabButton::OnVisible(bool isVisible) {
    SetVisiblity(isVisible);
    TabButton::OnVisible(isVisible);
}

void HomeTabButton::SetVisiblity(bool isVisible) {
    _buttonCanvasGroup->alpha = isVisible ? 1 : 0;
    _buttonCanvasGroup->interactable = _buttonCanvasGroup->blocksTouches = isVisible;
    SetPreferredWidth(isVisible ? _originalPreferredWidth : 0);
}

void HomeTabButton::SetPreferredWidth(float width) {
    constexpr float kUsual = 216;  // a fifth of the screen
    _layoutElement->preferred.x = width;
    _layoutElement->share.x = width / kUsual;
}

void HomeTabButton::SetRoom(float width) {
    _originalPreferredWidth = width;
    if (_buttonCanvasGroup->alpha > 0) SetPreferredWidth(width);
}

void HomeTabButton::AnalyticBtnClick(MergeSceneType tab) const {
    const bool isJourney = tab == MergeSceneType::LEVEL_JOURNEY;
    if (isJourney || tab == MergeSceneType::ARTIST_COLLECTION) {
        using enum SceneLocationForAnalytics;
        SceneManager::Instance().SceneLocation = isJourney ? level_journey : artist_collection;
        return AnalyticsHelper::LogNormalAnalytic("bottom_click", "placement",
                                                  isJourney ? "level_journey" : "artist_collection");
    }
    TabButton::AnalyticBtnClick(tab);
    if (tab == MergeSceneType::DISCOVERY) AnalyticsHelper::LogEventWithAccummulatedUpdate("dis_icon_click", {});
}

void HomeBottomBarController::OnCreated() {
    if (ContentSceneController::IsHomeHidden()) Owner().SetActive(false);
    for (HomeTabButton* button : Owner().GetAllBelow<HomeTabButton>()) _botBtnItems.emplace_back(button);
    if (_signalBus)
        signals_.Add(_signalBus->Subscribe<SetupBottomBarSignal>({this, &HomeBottomBarController::SetupBottomBar}));
}

void HomeBottomBarController::SetupBottomBar(const SetupBottomBarSignal& signal) {
    for (const auto& button : _botBtnItems) {
        if (button) ShowIfSet(button, std::ranges::count(signal.botItems, button->SceneType()) > 0);
    }
    if (Singleton::FeatureConfig().QuickPlayButton.IsEnabled()) ShareRoom(signal.botItems);
}

// Home's disc keeps the middle, however many tabs stand on either side.
void HomeBottomBarController::ShareRoom(const std::vector<MergeSceneType>& tabs) const {
    constexpr float kMiddle = 216, kSide = 432;  // of 1080
    const auto left = std::ranges::find(tabs, MergeSceneType::HOME) - tabs.begin();
    const auto right = std::ssize(tabs) - left - 1;
    if (left <= 0 || right <= 0) return;
    for (const auto& button : _botBtnItems) {
        if (!button) continue;
        const auto place = std::ranges::find(tabs, button->SceneType()) - tabs.begin();
        const auto neighbours = static_cast<float>(place < left ? left : right);
        button->SetRoom(place == left ? kMiddle : kSide / neighbours);
    }
}

}  // namespace game
