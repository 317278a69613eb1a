/*
 * Keeps the glow tint of the current theme's materials in line with the mood colour. Applying a
 * theme rebuilds the list of materials, and a mood message then writes its colour to that list and
 * to tileGlossMaterial. Collecting does not tint by itself, so newly listed materials take their
 * colour from the next message.
 */
#include "game/effects/shader/TileGlossMaterialController.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/material/Material.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/core/ThemeServices.h"

namespace game {

void TileGlossMaterialController::OnEnabled() {
    Listen(MessageBusType::MoodColorChange, {this, &TileGlossMaterialController::OnMoodColor});
    Listen<ApplyThemeSignal>(_signalBus, {this, &TileGlossMaterialController::OnApplyTheme});
}

void TileGlossMaterialController::OnApplyTheme(const ApplyThemeSignal& signal) {
    // Cleared even when the signal has no theme, so materials of the previous one are no longer
    // held or tinted.
    _runtimeMaterials.clear();
    if (!signal.Theme) return;
    Collect(signal.Theme->Owner());
    for (const auto& tile : signal.Theme->tiles) {
        if (tile) Collect(tile->Owner());
    }
}

void TileGlossMaterialController::Collect(const engine::Entity& root) {
    for (const engine::Renderer* renderer : root.GetAllBelow<engine::Renderer>(engine::Inactive::Include)) {
        const auto& material = renderer->material;
        if (!material || !material->Has("_GlowTintColor1")) continue;
        // Several renderers may share one material; it is listed once.
        if (std::ranges::find(_runtimeMaterials, material) == _runtimeMaterials.end())
            _runtimeMaterials.push_back(material);
    }
}

void TileGlossMaterialController::OnMoodColor(const Message& message) {
    const auto* color = message.data.Find<engine::Color>();
    const auto tint = [color](const engine::Ref<engine::Material>& material) {
        if (!color || !material) return;
        material->Set("_GlowTintColor1", *color);
        material->Set("_GlowTintColor2", *color);
    };
    tint(tileGlossMaterial);
    std::ranges::for_each(_runtimeMaterials, tint);
}

}  // namespace game
