#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

// A short tile that flashes over the whole lane when it is hit.
class TileShortCustomMeow : public TileShort {
public:
    engine::Ref<engine::Entity> transParticle;
    engine::Ref<EffectPlayer> FxHitTile;
    engine::Ref<engine::SpriteRenderer> spriteEffectOverLay;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetBoxSize(float sizeX, float sizeY, float offsetY) override;
    void DoHitEffect(Vec3 worldPosition) override;

    DESCRIBED(TileShortCustomMeow, transParticle, FxHitTile, spriteEffectOverLay)
};

}  // namespace game
