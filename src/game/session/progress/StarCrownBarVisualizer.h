#pragma once
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class EffectPlayer;

struct ProgressBarStyleConfig {
    std::vector<std::string> DifficultyTags;
    engine::Color BarColor, VfxColor;
    engine::Ref<engine::Entity> SpecialEffectPrefab;
    DESCRIBED(ProgressBarStyleConfig, DifficultyTags, BarColor, VfxColor, SpecialEffectPrefab)
};

// Styles the progress bar by the song's difficulty.
class StarCrownBarVisualizer : public engine::Component {
public:
    std::vector<ProgressBarStyleConfig> styleConfigs;
    engine::Ref<engine::SpriteRenderer> barUIFX, patternUIFX, headLight;
    engine::Ref<EffectPlayer> headProgressVFX;
    engine::Ref<engine::Entity> endlessModeBarEffect, specialEffectContainer;

    void ApplyDifficultyStyle(const std::string& tag);  // "normal" where it has none
    void ToggleEndlessModeVisuals(bool active);
    void PlayHeadParticle();
    void MoveHead(float x);

    DESCRIBED(StarCrownBarVisualizer, styleConfigs, barUIFX, patternUIFX, headLight, headProgressVFX,
              endlessModeBarEffect, specialEffectContainer)

private:
    const ProgressBarStyleConfig* Find(std::string_view tag) const;
    engine::Ref<engine::Entity> currentSpecialEffect_;
};

}  // namespace game
