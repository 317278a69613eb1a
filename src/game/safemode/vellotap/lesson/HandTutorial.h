#pragma once
#include "engine/motion/animators/Animator.h"
#include "engine/scene/Entity.h"
#include "engine/ui/Label.h"

namespace game::vellotap {

// A hand of the lesson, one for each side: shows when to tap, hold and hammer.
class HandTutorial final : public engine::Component {
public:
    engine::Ref<engine::Entity> _trfHand, _trfTap;
    engine::Ref<engine::Animator> _animHand;  // a sign that blinks while the hand is pressed
    engine::Ref<engine::Label> _txtTap;
    float _rotateZ = 30;  // degrees; the sign says to which side the hand strikes
    float _durationAttack = 0.4f;

    void SetActiveHand(bool isActive) { _trfHand->SetActive(isActive); }
    void LoopPulse(float scale, float duration);
    void TriggerAttack(float scale, float duration, float durationMove, float durationBack);
    void TriggerLongNote();
    void TriggerLongNoteEnd();
    void TriggerRapidNote(float delay, bool delayPre, float scale, float duration);
    void SetText(const std::string& text);  // "Tap" or "Hold"
    DESCRIBED(HandTutorial, _trfHand, _trfTap, _animHand, _txtTap, _rotateZ, _durationAttack)

private:
    void OnCreated() override;
    void Begin();  // ends the current movement before another one begins
    engine::Vec3 _originalRotation{0}, _originalScale{1}, _originalPosition{0}, _targetPosition{0};
};

}  // namespace game::vellotap
