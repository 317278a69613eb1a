#pragma once
// The small pieces that combo effects show and hide: words, numbers, animations and particles.
#include "game/effects/combo/EffectContent.h"
#include "game/effects/combo/EffectFever.h"

namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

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

class EffectGreat : public EffectPerfect {
public:
    DESCRIBED(EffectGreat)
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

}  // namespace game
