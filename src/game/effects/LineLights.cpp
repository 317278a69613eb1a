#include "game/effects/LineLights.h"

#include "game/effects/LightPlayer.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void LineLights::OnEnabled() { NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &LineLights::OnHit}; }
void LineLights::OnDisabled() { NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &LineLights::OnHit}; }

void LineLights::OnHit(const OnTileHit_PointerDownArgs& hit) {
    constexpr std::array kBrightness{1.0f, 0.7f, 0.45f, 0.3f};
    const TileBase& tile = *hit.Tile;
    const auto precision = static_cast<std::size_t>(hit.Hit);
    if (precision >= kBrightness.size()) return;
    const float reach = tile.GetSizeRender().x / 2;  // some tiles lie over several lanes
    for (std::size_t i = 0; i < lanes.size(); ++i) {
        const float away = std::abs(lanes[i]->Owner().Position().x - tile.Position().x);
        if (static_cast<int>(i) == tile.lane || away < reach) lanes[i]->Play(kBrightness[precision]);
    }
}

}  // namespace game
