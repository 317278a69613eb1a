#pragma once
#include "engine/base/events/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

// Lets data say what happens when fingers meet something in the world. Its object, or one below, needs a collider.
class Touchable final : public Component,
                        public IPointerEnter,
                        public IPointerExit,
                        public IPointerDown,
                        public IPointerUp,
                        public IPointerClick {
public:
    Event<> entered, left, pressed, released, tapped;
    void OnPointerEnter(const PointerEvent&) override { entered(); }
    void OnPointerExit(const PointerEvent&) override { left(); }
    void OnPointerDown(const PointerEvent&) override { pressed(); }
    void OnPointerUp(const PointerEvent&) override { released(); }
    void OnPointerClick(const PointerEvent&) override { tapped(); }
    DESCRIBED(Touchable, entered, left, pressed, released, tapped)
};

}  // namespace engine
