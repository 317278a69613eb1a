/*
 * Sparkles at a collected tile and completes when the particles have died, whatever duration was
 * asked for.
 */
#include "game/effects/tap/CollectTapEffect.h"

#include "game/effects/Showing.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void CollectTapEffect::SetUp(const TapEffectInput& data) {
    // Half the height is added: a tile at y 4 with tileSizeY 3 puts the sparkle at 5.5.
    if (const TileBase* tile = TileOf(data))
        Owner().SetPosition(tile->Position() + engine::Vec3(0, tile->tileSizeY / 2, 0));
}

engine::Routine CollectTapEffect::Sparkle() {
    ShowAndPlay(_particleSystem);
    co_await engine::Until([this] { return !IsAlive(_particleSystem); });
    Complete();
}

void CollectTapEffect::ResetState() {
    Show(_particleSystem, false);
    Owner().SetActive(false);
}

}  // namespace game
