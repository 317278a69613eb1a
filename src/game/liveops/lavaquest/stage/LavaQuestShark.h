#pragma once
#include "engine/motion/Sequence.h"
#include "engine/scene/Entity.h"
#include "game/liveops/lavaquest/stage/LavaLine.h"

namespace game {

// The shark that looks on. It waits in the lava until somebody calls it.
class LavaQuestShark : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Entity> _splashEffect, _ripple;
    float _riseHeight = 2, _riseDuration = 0.8f;
    engine::Ease _riseEase = engine::Ease::OutBack;
    float _sinkDepth = 3, _sinkDuration = 0.6f;
    engine::Ease _sinkEase = engine::Ease::InQuad;
    float _idleBobAmount = 0.2f, _idleBobDuration = 1.5f;
    float _curvePower = 2, _edgeSoftness = 0.2f;

    void RiseUp(engine::Vec2 targetPosition, float delay = 0);
    void SinkDown(engine::Vec2 targetPosition, float delay = 0);
    void StartIdleAnimation();
    void PlaySplashEffect() const;
    bool IsVisible() const { return _isVisible; }
    DESCRIBED(LavaQuestShark, _spriteRenderer, _splashEffect, _ripple, _riseHeight, _riseDuration, _riseEase,
              _sinkDepth, _sinkDuration, _sinkEase, _idleBobAmount, _idleBobDuration, _curvePower, _edgeSoftness)

private:
    void OnCreated() override;
    void OnDestroyed() override { KillTweens(); }
    void KillTweens();
    void SetShaderSubmerge(float value);
    void Surface(bool isUp) const;
    void PutAt(engine::Vec2 place);
    engine::Tween SubmergeTo(float value, double seconds);

    engine::Tween _moveTween, _idleTween;
    engine::Vec3 _originalScale{1};
    float _submerge = 0;
    bool _isVisible = false;
};

}  // namespace game
