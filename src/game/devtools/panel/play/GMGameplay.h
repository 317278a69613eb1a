#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Label;
class Slider;
class Toggle;
}  // namespace engine

namespace game {

// The tuning page of the developer panel, which lies over a running song: its speed, and what a tap hits.
class GMGameplay : public engine::Component {
public:
    engine::Ref<engine::Toggle> autoToggle, showDebugToggle, touchAssistant, TouchCountToggle, showGreenBG;
    engine::Ref<engine::Slider> speedSlider, sizeSlider, offsetSlider, flickDistanceSlider;
    engine::Ref<engine::Label> speedText, sizeText, offsetText, flickDistanceText, hideText;
    engine::Ref<engine::Entity> content, touchCountObj;

    void ShowHideContent();
    void OnAutoToggle(bool value);
    void OnSpeedValueChanged(float value);
    void OnSizeValueChanged(float value);
    void OnYOffsetValueChanged(float value);
    void OnFlickDistanceValueChanged(float value);
    void OnResetSpeed();
    void OnShowDebugLine(bool value);
    void OnTouchAssistant(bool value);
    void onShowTouchCount(bool value);
    void onShowGreenBG(bool value);
    void ButtonSkipTutorialCheck_OnClick();

    DESCRIBED(GMGameplay, autoToggle, showDebugToggle, touchAssistant, TouchCountToggle, showGreenBG, speedSlider,
              sizeSlider, offsetSlider, flickDistanceSlider, speedText, sizeText, offsetText, flickDistanceText,
              hideText, content, touchCountObj, ShowHideContent, OnAutoToggle, OnSpeedValueChanged, OnSizeValueChanged,
              OnYOffsetValueChanged, OnFlickDistanceValueChanged, OnResetSpeed, OnShowDebugLine, OnTouchAssistant,
              onShowTouchCount, onShowGreenBG, ButtonSkipTutorialCheck_OnClick)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Setup(const Message& message);
    void RefreshUI();
    MessageSubscriptions messages_;
};

}  // namespace game
