/*
 * Plays the particles of a judgement afresh at the place of the hit, with the sprite handed in as
 * their picture.
 */
#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"

namespace game::vellotap {

// Shows a judgement where a note was hit.
class EffectFade final : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _sprEffect;
    engine::Ref<engine::Particles> _particle;
    float _fadeDuration = 1, _xExtend = 0.5f, _yExtend = 0.5f;

    void PlayEffect(engine::Ref<engine::Sprite> typeSprite, engine::Vec3 pos) {
        Owner().SetPosition(pos);
        _particle->sprite = typeSprite;
        // What is left of the last judgement goes first, so that it does not live on beside the
        // new one.
        _particle->Clear();
        _particle->Restart();
    }
    DESCRIBED(EffectFade, _sprEffect, _particle, _fadeDuration, _xExtend, _yExtend)
};

}  // namespace game::vellotap
