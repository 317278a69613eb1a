#include "game/effects/LineLights.h"

#include "game/effects/LightPlayer.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void LineLights::OnEnabled() { NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &LineLights::OnHit}; }
void LineLights::OnDisabled() { NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &LineLights::OnHit}; }

void LineLights::OnHit(const OnTileHit_PointerDownArgs& hit) {
    constexpr std::array kBrightness{1.0f, 0.7f, 0.45f, 0.3f};
    const auto lane = static_cast<std::size_t>(hit.Tile->lane);
    const auto precision = static_cast<std::size_t>(hit.Hit);
    if (lane < lanes.size() && precision < kBrightness.size()) lanes[lane]->Play(kBrightness[precision]);
}

}  // namespace game
