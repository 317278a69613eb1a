// The small pieces that combo effects show and hide: words, numbers, animations and particles.
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Particles;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class PerfectContinuity;

class EffectContent : public engine::Component {
public:
    virtual void Init(const engine::Any&) {}
    virtual void OnShowEffect(int /*value*/) {}
    virtual void OnHideEffect() { Owner().SetActive(false); }
    DESCRIBED(EffectContent)
};

// Shows its object.
class EffectNormal : public EffectContent {
public:
    void OnShowEffect(int) override { Owner().SetActive(true); }
    DESCRIBED(EffectNormal)
};

class ActiveEffect : public EffectNormal {
public:
    DESCRIBED(ActiveEffect)
};

// Shows its object with an animation, and the value in digits.
class EffectPerfect : public EffectContent {
public:
    engine::Ref<engine::Animator> anm;
    engine::Ref<PerfectContinuity> perShow;

    void OnShowEffect(int value) override;
    DESCRIBED(EffectPerfect, anm, perShow)
};

class EffectGreat : public EffectPerfect {
public:
    DESCRIBED(EffectGreat)
};

// Likewise, but shown again it rewinds.
class EffectFever : public EffectPerfect {
public:
    void OnShowEffect(int value) override;
    DESCRIBED(EffectFever)
};

class ParticleEffect : public EffectContent {
public:
    engine::Ref<engine::Particles> _particleSystem;  // none: the one beside it

    void OnShowEffect(int) override;
    void OnHideEffect() override;
    DESCRIBED(ParticleEffect, _particleSystem)

private:
    engine::Particles& System() const;
};

// A plus and up to three digits near the right edge of the field.
class EffectCoin : public EffectContent {
public:
    std::vector<engine::Ref<engine::Sprite>> phase_1;            // 0 to 9
    std::vector<engine::Ref<engine::SpriteRenderer>> mainRendr;  // the units first
    engine::Ref<engine::Sprite> addSprite;
    engine::Ref<engine::Animator> anm;
    float posXWithRatio = 1;  // from the edge

    void OnShowEffect(int value) override;
    DESCRIBED(EffectCoin, phase_1, mainRendr, addSprite, anm, posXWithRatio)

private:
    bool isPlaced_ = false;
};

// Plays the animator's first state from its start.
void Replay(const engine::Ref<engine::Animator>& animator);

}  // namespace game
