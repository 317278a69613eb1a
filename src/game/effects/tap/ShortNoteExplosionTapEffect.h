/*
 * Declares an explosion whose particles are chosen per hit and kept until the next setup.
 */
#pragma once
#include "game/effects/tap/flash/ExplosionTileEffect.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/gameplay/tiles/TileBase.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// The explosion that replaces a short tile.
class ShortNoteExplosionTapEffect : public ExplosionTileEffect {
public:
    // May lack a judgement; such a hit shows no particles.
    std::map<HitPrecision, engine::Ref<engine::Particles>> _precisionBasedEffects;

    void PlayEffect(float) override;
    void ResetState() override;
    DESCRIBED(ShortNoteExplosionTapEffect, _precisionBasedEffects)

private:
    void SetupEffect(const OnTileHit_PointerDownArgs& args) override;
    engine::Routine Explode();
    engine::Ref<TileBase> _currentTile;
    // The entry chosen by SetupEffect, or null; Explode waits on it and ResetState hides it.
    engine::Ref<engine::Particles> current_;
};

}  // namespace game
