/*
 * Answers tile events with light along the object's own height. A hit plays the lanes under the
 * tile, dimmer for a less precise hit; a completed slide or drag tile plays stripEnd at the place
 * where the tile crosses that height. Both subscriptions last from OnEnabled to OnDisabled.
 */
#include "game/effects/LineLights.h"

#include "game/effects/LightPlayer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileDragBase.h"
#include "game/ui/TovHelpers.h"

namespace game {

void LineLights::OnEnabled() {
    core_ = GamePlayCore::Instance();
    core_->OnTileHit_Completed += {this, &LineLights::OnCompleted};
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &LineLights::OnHit};
}

void LineLights::OnDisabled() {
    if (core_) core_->OnTileHit_Completed -= {this, &LineLights::OnCompleted};
    NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &LineLights::OnHit};
}

void LineLights::OnHit(const OnTileHit_PointerDownArgs& hit) {
    constexpr std::array kBrightness{1.0f, 0.7f, 0.45f, 0.3f};
    const TileBase& tile = *hit.Tile;
    const auto precision = static_cast<std::size_t>(hit.Hit);
    // A precision beyond the table lights nothing.
    if (precision >= kBrightness.size()) return;
    const float middle = tile.GetPosXByY(Owner().Position().y);
    const float reach = tile.GetSizeRender().x / 2;  // some tiles lie over several lanes
    for (const auto& lane : lanes) {
        // Lane centres are compared with half the tile's width: a tile 2 wide centred at x = 1
        // lights lanes at 0.5 and 1.5, but not one at 2.5.
        if (std::abs(lane->Owner().Position().x - middle) <= reach) lane->Play(kBrightness[precision]);
    }
}

// As bright as much of it was held.
void LineLights::OnCompleted(TileBase& tile) {
    if (!stripEnd || !(dynamic_cast<SlideTile*>(&tile) || dynamic_cast<TileDragBase*>(&tile))) return;
    TovHelpers::SetX(stripEnd->Owner(), tile.GetPosXByY(Owner().Position().y));
    stripEnd->Play(tile.GetCompletePercent());
}

}  // namespace game
