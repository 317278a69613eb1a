#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

// Vanishes in an effect of its own.
class TileShortBoy : public TileShort {
public:
    ObjectEffectTile TapVFX;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortBoy, TapVFX)

protected:
    void OnDestroyed() override;
};

}  // namespace game
