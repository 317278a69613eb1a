/*
 * Moves the hand by tweens around the resting pose that OnCreated stores, so the movements must
 * come after it. A strike and the end of a long note both lead back into LoopPulse, while a long
 * note keeps the hand down until TriggerLongNoteEnd. The text runs on tweens of its own label and
 * is not stopped by a new movement of the hand.
 */
#include "game/safemode/vellotap/lesson/HandTutorial.h"

#include "engine/base/text/Text.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/UiTweens.h"
#include "game/ui/LocalizationData.h"

namespace game::vellotap {

using engine::Ease;

void HandTutorial::OnCreated() {
    _originalRotation = _trfHand->LocalAngles();
    _originalScale = _trfHand->LocalScale();
    _originalPosition = _trfHand->LocalPosition();
    // The strike goes 30 to the side and 20 against the y axis; a _rotateZ of 0 counts as
    // positive.
    _targetPosition = _originalPosition + engine::Vec3(_rotateZ < 0 ? -30 : 30, -20, 0);
}

// Two kills are needed: single tweens belong to the hand, sequences to this component. A sequence
// left running would call LoopPulse in the middle of the next movement.
void HandTutorial::Begin() {
    engine::TheTweens().Kill(*_trfHand);
    engine::TheTweens().Kill(*this);
    SetActiveHand(true);
}

void HandTutorial::LoopPulse(float scale, float duration) {
    Begin();
    // The pulse swings between the scale it starts from and its goal, so a scale left over from a
    // movement that was cut short must go first.
    _trfHand->SetLocalScale(_originalScale);
    _trfHand->SetLocalAngles(_originalRotation);
    _trfHand->SetLocalPosition(_originalPosition);
    engine::ScaleTo(*_trfHand, _originalScale * scale, duration)
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, engine::LoopKind::Yoyo);
}

void HandTutorial::TriggerAttack(float scale, float duration, float durationMove, float durationBack) {
    Begin();
    engine::Entity& hand = *_trfHand;
    hand.SetLocalScale({1, 1, 1});
    engine::Sequence attack;
    // Joined tweens run together, appended ones come after them: with 0.1 to strike and 0.2 to go
    // back, the pulse begins after 0.3 seconds. The 1.2 is a scale of its own, not a factor on the
    // original one.
    attack.Append(engine::TurnTo(hand, {0, 0, 0}, durationMove))
        .Join(engine::ScaleTo(hand, 1.2f, durationMove))
        .Join(engine::MoveLocalTo(hand, _targetPosition, durationMove).SetEase(Ease::InOutBack))
        .Append(engine::TurnTo(hand, _originalRotation, durationBack).SetEase(Ease::OutBack))
        .Join(engine::MoveLocalTo(hand, _originalPosition, durationBack).SetEase(Ease::OutBack))
        .Join(engine::ScaleTo(hand, _originalScale, durationBack))
        .Call({*this, [this, scale, duration] { LoopPulse(scale, duration); }});
    attack.SetTarget(*this);
}

void HandTutorial::TriggerLongNote() {
    Begin();
    engine::Entity& hand = *_trfHand;
    hand.SetLocalScale({1, 1, 1});
    // The sign is shown at once, but its blinking is started only when the hand is down, after
    // _durationAttack.
    if (_animHand) _animHand->Owner().SetActive(true);
    engine::Sequence press;
    press.Append(engine::TurnTo(hand, {0, 0, 0}, _durationAttack))
        .Join(engine::ScaleTo(hand, 1.2f, _durationAttack))
        .Join(engine::MoveLocalTo(hand, _targetPosition, _durationAttack).SetEase(Ease::InOutBack))
        .Call({*this, [this] {
                   if (_animHand) _animHand->Play("longnote_blink");
               }});
    press.SetTarget(*this);
}
void HandTutorial::TriggerLongNoteEnd() {
    if (_animHand) _animHand->Owner().SetActive(false);
    // Stops a press that is still under way, which would otherwise start the blinking and pull
    // against the lift.
    engine::TheTweens().Kill(*this);
    engine::Entity& hand = *_trfHand;
    engine::Sequence lift;
    // Scale and place come back in the first 0.3 seconds and the angle in the next, so the pulse
    // starts after 0.6.
    lift.Append(engine::ScaleTo(hand, _originalScale, 0.3))
        .Join(engine::MoveLocalTo(hand, _originalPosition, 0.3).SetEase(Ease::OutBack))
        .Append(engine::TurnTo(hand, _originalRotation, 0.3).SetEase(Ease::OutBack))
        .Call({*this, [this] { LoopPulse(1.1f, 0.2f); }});
    lift.SetTarget(*this);
}

void HandTutorial::TriggerRapidNote(float delay, bool delayPre, float scale, float duration) {
    Begin();
    _trfHand->SetLocalScale({1, 1, 1});
    // The delay counts only when delayPre is false: with 0.5 and true the hand hammers at once.
    engine::ScaleTo(*_trfHand, _originalScale * scale, duration)
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, engine::LoopKind::Yoyo)
        .SetDelay(delayPre ? 0 : delay);
}

void HandTutorial::SetText(const std::string& text) {
    // The end of an earlier text would hide the new one.
    engine::TheTweens().Kill(*_txtTap);
    _trfTap->SetActive(true);
    _trfTap->SetLocalPosition({0, 0, 0});
    _txtTap->color = {};
    _txtTap->SetText(LocalizationData::Get("vellotap.hand." + engine::ToLower(text)));
    engine::Sequence rise;
    rise.Append(engine::MoveLocalYTo(*_trfTap, 30, 0.3)).Join(engine::FadeTo(*_txtTap, 0, 0.3));
    // The second loop plays the first backwards: the text rises and fades for 0.3 seconds, returns
    // for another 0.3 and is then hidden.
    rise.SetLoops(2, engine::LoopKind::Yoyo).SetTarget(*_txtTap).OnComplete({*this, [this] {
                                                                                 _trfTap->SetActive(false);
                                                                             }});
}

}  // namespace game::vellotap
