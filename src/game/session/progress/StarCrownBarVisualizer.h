#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/effects/shader/SpriteUIEffect.h"

namespace engine {
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct ProgressBarStyleConfig {
    std::vector<std::string> DifficultyTags;
    std::optional<SpriteUIEffectPreset> BarPreset;
    engine::Color VfxColor;
    engine::Ref<engine::Entity> SpecialEffectPrefab;
    DESCRIBED(ProgressBarStyleConfig, DifficultyTags, BarPreset, VfxColor, SpecialEffectPrefab)
};

// Styles the progress bar by the song's difficulty.
class StarCrownBarVisualizer : public engine::Component {
public:
    std::vector<ProgressBarStyleConfig> styleConfigs;
    engine::Ref<SpriteUIEffect> barUIFX, patternUIFX;
    engine::Ref<engine::SpriteRenderer> headLight;  // at the fill's end
    engine::Ref<engine::Particles> headProgressVFX, bodyProgressVFX;
    engine::Ref<engine::Entity> endlessModeBarEffect, specialEffectContainer;

    void ApplyDifficultyStyle(const std::string& tag);  // "normal" where it has none
    void ToggleEndlessModeVisuals(bool active);
    void PlayHeadParticle();
    void TriggerUpdateParticle();  // unless they are playing
    void FollowFill(float left, float width);

    DESCRIBED(StarCrownBarVisualizer, styleConfigs, barUIFX, patternUIFX, headLight, headProgressVFX, bodyProgressVFX,
              endlessModeBarEffect, specialEffectContainer)

private:
    const ProgressBarStyleConfig* Find(std::string_view tag) const;
    engine::Ref<engine::Entity> currentSpecialEffect_;
};

}  // namespace game
