#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/config/features/EffectFeatures.h"

namespace engine {
class Clip;
class Particles;
class Sprite;
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

namespace game {

// A sound with its average level, so that it can be fitted to the loudness of the song.
struct AdaptiveAudioData {
    engine::Ref<engine::Clip> Clip;
    std::optional<float> Average_dBs;  // measured when the stage is initialised, unless data gives it
    DESCRIBED(AdaptiveAudioData, Clip, Average_dBs)
};

// What one combo stage looks and sounds like.
struct ComboThreshold {
    engine::Ref<engine::Sprite> Sprite;
    engine::Ref<engine::Particles> Particle;  // goes before the picture
    std::string Words;                        // key of the praise; pictures hold no words
    AdaptiveAudioData AudioData;
    game::ThresholdData ThresholdData;
    DESCRIBED(ComboThreshold, Sprite, Particle, Words, AudioData, ThresholdData)
};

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

// The visual side of the combo stages. The play scene has one; a theme may bring its own.
class ComboVisualHandler : public engine::Component {
public:
    engine::Ref<CallOutText> _callOutText;
    std::vector<ComboThreshold> _thresholds;

    void UpdateThresholdData(const std::vector<ThresholdData>& rules);  // as many as both lists have
    void StopAllParticles() const;
    void SetComboParticle(engine::Ref<engine::Particles> particle, int bonusPoint) const;
    void SetCombo(engine::Ref<engine::Sprite> sprite, int bonusPoint) const;
    void PlayAnimation() const;
    DESCRIBED(ComboVisualHandler, _callOutText, _thresholds)
};

}  // namespace game
