#include "game/home/bars/HomeTabButton.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/layout/LayoutItem.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/home/HomeHelpers.h"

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

}  // namespace game
