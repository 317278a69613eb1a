#pragma once
#include "game/charts/NoteData.h"
#include "game/themes/tiles/TileShortBoy.h"

namespace game {

// Likewise, with a dotted line.
class TileShortCircular : public TileShortBoy {
public:
    engine::Ref<engine::Entity> dotLine;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortCircular, dotLine)
};

}  // namespace game
