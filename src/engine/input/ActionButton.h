#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

// Holds a named action (Actions.h) from the moment a finger comes down on its object until it is lifted.
class ActionButton final : public Component, public IPointerDown, public IPointerUp {
public:
    std::string action;
    float value = 1;
    DESCRIBED(ActionButton, action, value)

private:
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnDisabled() override;
};

}  // namespace engine
