/*
 * Holds the tuning and state of a pop driven by a streak. A derived class passes the streak to
 * Follow, calls DecayScaleAndRotation on its frames and styles the two tweens in ShapePop.
 */
#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/signals/Listener.h"

namespace game {

// The base of numbers that feel alive: each increase grows, pops and tilts the object, and all of that decays again.
class StreakPop : public Listener {
public:
    // The extra is added to the initial scale, so the defaults let the object settle at up to 3.
    engine::Vec3 _initalScale{1}, _scaleMultiplierAddOnValueChange{0.01f}, _maxScaleMultiplier{2};
    float _decayDelay = 2, _multiplierDecaySpeed = 1;
    float _popUpScaleMultiplier = 1.5f, _popUpDuration = 0.2f;
    engine::Vec3 _rotationAddOnValueChange{0, 0, 1}, _maxRotation{0, 0, 15};  // degrees
    float _randomAmountPercentage = 0.2f;

    void ResetScaleAndRotation();
    void StartScalePopSequence();
    void StopScalePopSequence() { _popupSequence.Kill(true); }
    void DecayScaleAndRotation();
    DESCRIBED(StreakPop, _initalScale, _scaleMultiplierAddOnValueChange, _maxScaleMultiplier, _decayDelay,
              _multiplierDecaySpeed, _popUpScaleMultiplier, _popUpDuration, _rotationAddOnValueChange, _maxRotation,
              _randomAmountPercentage)

protected:
    // A streak of 0 resets the pose. Otherwise leastSteps of 1 forces a pop even without a rise.
    void Follow(int streak, int leastSteps);
    // Called before the tweens are joined into the sequence.
    virtual void ShapePop(engine::Tween& up, engine::Tween& down, engine::Vec3 scale) = 0;
    int _lastValue = 0;

private:
    float _timeSinceLastUpdate = 0;
    engine::Vec3 _currentScaleMultiplier{0}, _currentRotation{0};
    engine::Tween _popupSequence;
};

}  // namespace game
