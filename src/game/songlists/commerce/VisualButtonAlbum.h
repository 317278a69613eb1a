#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace game {

// Passes on the first touch that ends over it, and no other.
class VisualButtonAlbum : public engine::Component, public engine::IPointerUp {
public:
    engine::Delegate<void()> touchCallback;
    DESCRIBED(VisualButtonAlbum)

private:
    void OnPointerUp(const engine::PointerEvent&) override;
    bool isClicked_ = false;
};

}  // namespace game
