#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace game {

// Reports the first touch that ends on it, and ignores all further ones.
class VisualButtonAlbum : public engine::Component, public engine::IPointerUp {
public:
    engine::Delegate<void()> touchCallback;
    DESCRIBED(VisualButtonAlbum)

private:
    void OnPointerUp(const engine::PointerEvent&) override;
    bool isClicked_ = false;
};

}  // namespace game
