#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

// Holds a named action (Actions.h) while fingers are on its object. Each one that comes down presses it anew.
class ActionButton final : public Component, public IPointerDown, public IPointerUp {
public:
    std::string action;
    float value = 1;
    DESCRIBED(ActionButton, action, value)

private:
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnDisabled() override;
    int fingers_ = 0;
};

}  // namespace engine
