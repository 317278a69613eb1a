#include "engine/input/Pointer.h"

namespace game {

// Tells whoever listens of drags over the menu's background.
class DragHomeEffect : public engine::Component, public engine::IDrag, public engine::IEndDrag {
public:
    engine::Event<engine::Vec2> onDrag;
    engine::Event<> onDragEnd;
    DESCRIBED(DragHomeEffect, onDrag, onDragEnd)

private:
    void OnDrag(const engine::PointerEvent& event) override { onDrag(event.moved); }
    void OnEndDrag(const engine::PointerEvent&) override { onDragEnd(); }
};

}  // namespace game
