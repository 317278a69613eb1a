#pragma once
#include "engine/input/Pointer.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class TileSpam;

// The base of numbers that feel alive: each increase grows, pops and tilts the object, and all of that decays again.
class StreakPop : public Listener {
public:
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
    void Follow(int streak, int leastSteps);
    virtual void ShapePop(engine::Tween& up, engine::Tween& down, engine::Vec3 scale) = 0;
    int _lastValue = 0;

private:
    float _timeSinceLastUpdate = 0;
    engine::Vec3 _currentScaleMultiplier{0}, _currentRotation{0};
    engine::Tween _popupSequence;
};

// Follows the streak of Perfect and Great hits.
class StreakTextEffect : public StreakPop {
public:
    engine::Curve _popUpCurve = engine::Curve::EaseInOut(0, 1), _popDownCurve = engine::Curve::EaseInOut(0, 1);

    void TriggerEffect(int streak) { Follow(streak, 1); }
    DESCRIBED(StreakTextEffect, _popUpCurve, _popDownCurve)

private:
    void OnEnabled() override;
    void OnFrame() override { DecayScaleAndRotation(); }
    void OnJudged(const OnTileHit_PointerDownArgs&);
    void ShapePop(engine::Tween& up, engine::Tween& down, engine::Vec3 scale) override;
};

// Follows the taps on a spam tile, and keeps its pose outside the tile's tap phase.
class SpamNoteVisualHandler : public StreakPop {
public:
    engine::Ref<TileSpam> _tileSpam;
    DESCRIBED(SpamNoteVisualHandler, _tileSpam)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void ShapePop(engine::Tween&, engine::Tween&, engine::Vec3) override {}  // the usual ease
};

// A count written into labels, for trying the effects out.
class StreakManager2 : public engine::Component {
public:
    std::vector<engine::Ref<engine::Label>> streakTexts;

    float Value() const { return streakCount; }
    void SetValue(float value);  // never below 0
    void Add(float amount) { SetValue(streakCount + amount); }
    void ResetStreak() { SetValue(0); }
    DESCRIBED(StreakManager2, streakTexts, streakCount, Add, ResetStreak)

private:
    float streakCount = 0;
};

// Changes such a count when it is pressed, and again and again while it is held.
class ValueModifier : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    engine::Ref<StreakManager2> manager;
    float valueAdd = 0, valueMultiply = 1, triggerIntervalOnHold = 0.1f;

    void OnPointerDown(const engine::PointerEvent&) override;
    void OnPointerUp(const engine::PointerEvent&) override;
    DESCRIBED(ValueModifier, manager, valueAdd, valueMultiply, triggerIntervalOnHold)

private:
    void OnFrame() override;
    void Modify();
    bool isHolding = false;
    float timer = 0;
};

}  // namespace game
