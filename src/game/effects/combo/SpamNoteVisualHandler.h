#pragma once
#include "engine/motion/Tween.h"
#include "game/effects/combo/streak/StreakPop.h"
#include "game/gameplay/judging/HitPrecision.h"

namespace game {

class TileSpam;

// Follows the taps on a spam tile, and keeps its pose outside the tile's tap phase.
class SpamNoteVisualHandler : public StreakPop {
public:
    engine::Ref<TileSpam> _tileSpam;
    DESCRIBED(SpamNoteVisualHandler, _tileSpam)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void ShapePop(engine::Tween&, engine::Tween&, engine::Vec3) override {}  // the usual ease
};

}  // namespace game
