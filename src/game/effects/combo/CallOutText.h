#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Particles;
class Sprite;
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

namespace game {

// The call-out of a combo stage: slides in with its bonus points, rests, and slides out.
class CallOutText : public engine::Component {
public:
    engine::Ref<engine::TextRenderer> _countComboText;  // none: the first text below it
    engine::Ref<engine::TextRenderer> _wordsText;
    engine::Vec3 startPos{5, 0, 0}, endPos{-2, 0, 0};
    float effectDuration = 1;

    void SetCombo(engine::Ref<engine::Sprite> sprite, int bonusPoint);
    void SetComboParticle(engine::Ref<engine::Particles> particle, int bonusPoint);
    void SetWords(const std::string& key) const;
    void PlayAnimation();
    void SetAlpha(float alpha) const;
    DESCRIBED(CallOutText, _countComboText, _wordsText, startPos, endPos, effectDuration)

private:
    void OnCreated() override;
    void OnDestroyed() override { moveSeq.Kill(); }
    void SetBonus(int bonusPoint) const;
    engine::Routine FadeInAndOut();
    engine::Routine Fade(float from, float to, float seconds);

    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Particles> currentActiveParticle;
    engine::Started fadeRoutine;
    engine::Tween moveSeq;
};

}  // namespace game
