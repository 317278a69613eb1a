#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class Canvas;
class SpriteRenderer;
}  // namespace engine

namespace game {

class TileBase;

// Lies over the tile that is due, and hits it for the player who taps it. Once in the life of the game.
class FreeReviveTile : public engine::Component, public engine::IPointerDown {
public:
    engine::Ref<engine::SpriteRenderer> tileSprite;
    engine::Ref<engine::Canvas> canvas;  // its words

    static bool IsClaimed();
    void Show();
    void OnPointerDown(const engine::PointerEvent&) override;

    DESCRIBED(FreeReviveTile, tileSprite, canvas, Show)

private:
    void Claim();
    engine::Ref<TileBase> targetTile_;
};

}  // namespace game
