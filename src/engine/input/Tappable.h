#pragma once
#include "engine/base/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

// Something in the world that answers to a tap: what happens is bound to `tapped`. Its object needs a collider.
class Tappable final : public Component, public IPointerClick {
public:
    Event<> tapped;
    void OnPointerClick(const PointerEvent&) override { tapped(); }
    DESCRIBED(Tappable, tapped)
};

}  // namespace engine
