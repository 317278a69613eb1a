#pragma once
#include "game/charts/NoteData.h"
#include "game/themes/tiles/TileShortBoy.h"

namespace game {

// A short tile that vanishes in an effect of its own, with a dotted line.
class TileShortCircular : public TileShortBoy {
public:
    engine::Ref<engine::Entity> dotLine;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortCircular, dotLine)
};

}  // namespace game
