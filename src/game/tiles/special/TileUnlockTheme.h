#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Stands on the perfect line while a theme is locked; a tap unlocks it. Unused in the game.
class TileUnlockTheme : public engine::Component, public engine::IPointerClick {
public:
    engine::Ref<engine::SpriteRenderer> sprite;
    int lane = 0;
    engine::Delegate<void()> OnTapUnlockTheme;

    virtual void SetLane(int newLane);
    void OnPointerClick(const engine::PointerEvent& event) override;

    DESCRIBED(TileUnlockTheme, sprite, lane)

protected:
    void OnEnabled() override;
};

}  // namespace game
