#pragma once
#include "game/effects/tap/flash/ExplosionTileEffect.h"
#include "game/gameplay/judging/HitPrecision.h"

namespace game {

class LongNoteHoldEffectContainer;
class TileLong;
struct NoteData;

// Burns on a long tile until that is released or completed. A sprite mask in its template cuts the tile meanwhile.
// It never completes by itself: the controller stops it.
class LongNoteHoldIdleEffect : public ExplosionTileEffect {
public:
    std::map<HitPrecision, engine::Ref<LongNoteHoldEffectContainer>> _precisionBasedEffects;

    void PlayEffect(float) override;
    void PlayAdditionalEffect() const;
    void ResetState() override;  // with its end particles
    void StopAbruptly();
    DESCRIBED(LongNoteHoldIdleEffect, _precisionBasedEffects)

private:
    void SetupEffect(const OnTileHit_PointerDownArgs& args) override;
    void SetupTileLong(bool restoreToOriginal) const;
    engine::Routine EndGracefully();
    void End();

    engine::Ref<TileLong> _currentTile;
    const NoteData* note_ = nullptr;  // only compared: the pool may have given the tile to another note by the end
    engine::Ref<LongNoteHoldEffectContainer> current_;
    bool _isStopped = true;
};

}  // namespace game
