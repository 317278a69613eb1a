/*
 * Declares an effect that is bound to one held tile at a time and moves through three stages:
 * following, stopped, and end burst. Its flags record the stage.
 */
#pragma once
#include "game/effects/tap/TapEffects.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/Listening.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

class SpriteAspect;

// Particles that ride up a held tile and end in a burst when it is completed.
class ConvergenceEffect : public GamePlayTapEffect, protected Listening {
public:
    engine::Ref<engine::Particles> _convergenceParticle, _endEffect;
    // Added to the height on slides, long tiles and plain tiles, but not on tiles that drag.
    float _yOffset = 1;
    engine::Ref<SpriteAspect> _spriteAspect;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override;
    // Does nothing unless the particles are playing. Only an immediate stop also ends the burst
    // and completes.
    void StopEffect(bool immediate);
    void ResetState() override;
    DESCRIBED(ConvergenceEffect, _convergenceParticle, _endEffect, _yOffset, _spriteAspect)

private:
    void OnCreated() override;
    void OnFrame() override;
    void FitToTile() const;
    void FollowTile() const;
    void LetGoOfTile();
    void OnTilePointerUp(TileBase& tile, engine::Vec3);
    void OnTileCompleted(TileBase& tile);
    void TriggerEndEffect();
    void ForceResetEndEffect();

    engine::Ref<TileBase> _currentTile;
    bool _isPlaying = false, _shouldFollowTile = false, _isPlayingEndEffect = false, _hasTriggeredEndEffect = false;
};

}  // namespace game
