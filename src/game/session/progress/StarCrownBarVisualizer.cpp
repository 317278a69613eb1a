#include "game/session/progress/StarCrownBarVisualizer.h"

#include "engine/base/text/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"

namespace game {

const ProgressBarStyleConfig* StarCrownBarVisualizer::Find(std::string_view tag) const {
    const std::string wanted = engine::ToLower(tag);
    const auto found = std::ranges::find_if(styleConfigs, [&](const ProgressBarStyleConfig& style) {
        return std::ranges::any_of(style.DifficultyTags,
                                   [&](const std::string& one) { return engine::ToLower(one) == wanted; });
    });
    return found == styleConfigs.end() ? nullptr : &*found;
}

void StarCrownBarVisualizer::ApplyDifficultyStyle(const std::string& tag) {
    if (currentSpecialEffect_) engine::Destroy(*currentSpecialEffect_);
    ToggleEndlessModeVisuals(false);
    const ProgressBarStyleConfig* style = Find(tag);
    if (!style) style = Find("normal");
    if (!style) return;
    if (barUIFX && style->BarPreset) barUIFX->LoadPreset(*style->BarPreset);
    if (barUIFX && patternUIFX) {
        for (const auto color : {&SpriteUIEffectPreset::gradationColor1, &SpriteUIEffectPreset::gradationColor2}) {
            patternUIFX->Set(color, barUIFX->Look().*color);
        }
    }
    if (bodyProgressVFX) bodyProgressVFX->start.color = style->VfxColor;
    if (headLight) headLight->color = style->VfxColor;
    if (style->SpecialEffectPrefab && specialEffectContainer) {
        currentSpecialEffect_ = engine::Copy(*style->SpecialEffectPrefab, specialEffectContainer.Get());
    }
}

void StarCrownBarVisualizer::ToggleEndlessModeVisuals(bool active) {
    if (endlessModeBarEffect) endlessModeBarEffect->SetActive(active);
}

void StarCrownBarVisualizer::PlayHeadParticle() {
    if (headProgressVFX) headProgressVFX->Restart();
}

void StarCrownBarVisualizer::TriggerUpdateParticle() {
    if (headProgressVFX) headProgressVFX->Play();
}

void StarCrownBarVisualizer::FollowFill(float left, float width) {
    if (headLight) headLight->Owner().SetLocalPosition({left + width, 0, 0});
    if (!bodyProgressVFX) return;
    bodyProgressVFX->shape.size.x = width;
    bodyProgressVFX->shape.offset.x = left + width / 2;
}

}  // namespace game
