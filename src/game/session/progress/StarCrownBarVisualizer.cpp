#include "game/session/progress/StarCrownBarVisualizer.h"

#include "engine/base/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/effects/EffectPlayer.h"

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
    if (barUIFX) barUIFX->color = style->BarColor;
    if (patternUIFX) patternUIFX->color = style->BarColor;
    if (headLight) headLight->color = style->VfxColor;
    if (style->SpecialEffectPrefab && specialEffectContainer) {
        currentSpecialEffect_ = engine::Copy(*style->SpecialEffectPrefab, specialEffectContainer.Get());
    }
}

void StarCrownBarVisualizer::ToggleEndlessModeVisuals(bool active) {
    if (endlessModeBarEffect) endlessModeBarEffect->SetActive(active);
}

void StarCrownBarVisualizer::PlayHeadParticle() {
    if (!headProgressVFX) return;
    headProgressVFX->Clear();
    headProgressVFX->Play();
}

void StarCrownBarVisualizer::MoveHead(float x) {
    if (headLight) headLight->Owner().SetLocalPosition({x, 0, 0});
}

}  // namespace game
