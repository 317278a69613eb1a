#pragma once
#include "engine/scene/Component.h"
#include "game/config/features/EffectFeatures.h"

namespace engine {
class Clip;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

class CallOutText;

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
