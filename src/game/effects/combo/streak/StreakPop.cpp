/*
 * Gives an object extra scale and tilt that grow as a streak rises and then fade. Follow turns the
 * rise into steps and starts a pop, while DecayScaleAndRotation shrinks both extras by the frame
 * time. The pop owns the scale until it is done, and only then does the decay write it.
 */
#include "game/effects/combo/streak/StreakPop.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

using engine::Vec3;

void StreakPop::Follow(int streak, int leastSteps) {
    if (streak == 0) return ResetScaleAndRotation();
    // From 4 to 6 is two steps, which at the default adds 0.02 to the scale.
    const auto steps = static_cast<float>(std::max(streak - _lastValue, leastSteps));
    if (steps <= 0) return;
    _timeSinceLastUpdate = 0;
    _currentScaleMultiplier =
        glm::min(_currentScaleMultiplier + _scaleMultiplierAddOnValueChange * steps, _maxScaleMultiplier);
    StartScalePopSequence();
    _currentRotation = glm::clamp(_currentRotation + _rotationAddOnValueChange * steps, -_maxRotation, _maxRotation);
    for (int axis = 0; axis < 3; ++axis) {
        // The random factor comes after the clamp, so a tilt of 15 can reach 18 at the default
        // 0.2.
        _currentRotation[axis] *= EffectChance().Float(1 - _randomAmountPercentage, 1 + _randomAmountPercentage);
    }
    _lastValue = streak;
}

void StreakPop::StartScalePopSequence() {
    StopScalePopSequence();
    const Vec3 scale = _initalScale + _currentScaleMultiplier;
    engine::Tween up = engine::ScaleTo(Owner(), scale * _popUpScaleMultiplier, _popUpDuration / 2);
    engine::Tween down = engine::ScaleTo(Owner(), scale, _popUpDuration / 2);
    ShapePop(up, down, scale);
    _popupSequence = engine::Sequence().Append(up).Append(down).SetLife(*this);
}

void StreakPop::ResetScaleAndRotation() {
    StopScalePopSequence();
    _currentScaleMultiplier = _currentRotation = Vec3(0);
    Owner().SetLocalScale(_initalScale);
    Owner().SetLocalAngles(Vec3(0));
    _timeSinceLastUpdate = 0;
    _lastValue = 0;
}

void StreakPop::DecayScaleAndRotation() {
    const float delta = engine::TheClock().delta;
    _timeSinceLastUpdate += delta;
    // Decay sets in gently: halfway through the delay the squared ramp gives a quarter of the full
    // speed.
    const float ramp = _decayDelay > 0 ? Clamp01(_timeSinceLastUpdate / _decayDelay) : 1;
    const float kept = 1 - Clamp01(delta * _multiplierDecaySpeed * ramp * ramp);
    _currentScaleMultiplier *= kept;
    _currentRotation *= kept;
    if (_popupSequence.Done()) Owner().SetLocalScale(_initalScale + _currentScaleMultiplier);
    Owner().SetLocalAngles(_currentRotation);
}

}  // namespace game
