#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/RectBox.h"

namespace game {

// Keeps a popup above the phone's keyboard while that is open.
class DetectKeyboardHandler : public engine::Component {
public:
    engine::Ref<engine::RectBox> popupRectTransform;
    float marginAboveKeyboard = 20;
    float moveDuration = 0.25f;
    DESCRIBED(DetectKeyboardHandler, popupRectTransform, marginAboveKeyboard, moveDuration)

private:
    void OnCreated() override;
    void OnFixedStep() override;
    void OnDisabled() override;
    void MoveTo(float localY);
    float CalculateTargetPositionY(float keyboardHeightRatio) const;

    std::optional<float> restY_;  // where it was before the keyboard came
    float lastRatio_ = 0;
    engine::Tween moving_;
};

}  // namespace game
