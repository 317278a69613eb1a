// Tap effects that work on the hit tile itself: they replace a short one, or accompany a long one while it is held.
#pragma once
#include "game/effects/tap/TapEffects.h"
#include "game/kit/signals/Listening.h"

namespace engine {
class Particles;
class Sprite;
}  // namespace engine

namespace game {

class SlideTile;
class SpriteAspect;
class TileDragBase;
class TileLong;
struct NoteData;

// The base of effects that are stretched over exactly one tile and differ by the judgement.
class ExplosionTileEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Sprite> _tapSprite;  // the picture that the template is made for
    float _scaleMultiplier = 1;

    void SetUp(const TapEffectInput& data) override;
    DESCRIBED(ExplosionTileEffect, _tapSprite, _scaleMultiplier)

protected:
    virtual void SetupEffect(const OnTileHit_PointerDownArgs& args) = 0;
    HitPrecision _currentHitPrecision = HitPrecision::NONE;

private:
    void SetupTransform(const engine::Entity& tile);
};

// The explosion that replaces a short tile.
class ShortNoteExplosionTapEffect : public ExplosionTileEffect {
public:
    std::map<HitPrecision, engine::Ref<engine::Particles>> _precisionBasedEffects;

    void PlayEffect(float) override;
    void ResetState() override;
    DESCRIBED(ShortNoteExplosionTapEffect, _precisionBasedEffects)

private:
    void SetupEffect(const OnTileHit_PointerDownArgs& args) override;
    engine::Routine Explode();
    engine::Ref<TileBase> _currentTile;
    engine::Ref<engine::Particles> current_;
};

// The particles of a held tile for one judgement.
class LongNoteHoldEffectContainer : public engine::Component {
public:
    engine::Ref<engine::Particles> _idleEffect, _onStreakEffect, _endEffect;

    void SetActive(bool active) const;
    void StopBurning() const;
    DESCRIBED(LongNoteHoldEffectContainer, _idleEffect, _onStreakEffect, _endEffect)
};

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

// Particles that ride up a held tile and end in a burst when it is completed.
class ConvergenceEffect : public GamePlayTapEffect, protected Listening {
public:
    engine::Ref<engine::Particles> _convergenceParticle, _endEffect;
    float _yOffset = 1;
    engine::Ref<SpriteAspect> _spriteAspect;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override;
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

// Stars that stay on the screen where a long tile was pressed, while the field scrolls by.
class StarHoldEffect : public GamePlayTapEffect, protected Listening {
public:
    engine::Ref<engine::Particles> _holdParticleSystem, _spinningStar, _glowCenter;
    float _yOffset = 1;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override {}
    void ResetState() override;
    void Stop();
    DESCRIBED(StarHoldEffect, _holdParticleSystem, _spinningStar, _glowCenter, _yOffset)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnReleased(TileBase&, engine::Vec3) { Stop(); }
    void OnCompleted(TileBase&) { Stop(); }

    engine::Ref<TileBase> _currentTile;
    engine::Vec2 _touchScreenPosition{0};
};

}  // namespace game
