#pragma once
#include "engine/input/Pointer.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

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
