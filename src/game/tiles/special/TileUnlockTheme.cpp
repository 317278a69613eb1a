/*
 * Puts the tile at its lane's x, half its sprite's height below the perfect line, and passes each
 * click to a delegate, which may be unset.
 */
#include "game/tiles/special/TileUnlockTheme.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void TileUnlockTheme::OnEnabled() { sprite->color.a = 1; }

void TileUnlockTheme::SetLane(int newLane) {
    lane = newLane;
    const GamePlayCore& core = GamePlayCore::Instance();
    const float y = core.perfectLine->Position().y - sprite->WorldBounds().Size().y / 2;
    Owner().SetPosition({core.GetXByLane(lane), y, 0});
}

void TileUnlockTheme::OnPointerClick(const engine::PointerEvent&) {
    if (OnTapUnlockTheme) OnTapUnlockTheme();
}

}  // namespace game
