#pragma once
#include "engine/input/Pointer.h"

namespace game {

class StreakManager2;

// Changes the count of a StreakManager2 when it is pressed, and again and again while it is held.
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
