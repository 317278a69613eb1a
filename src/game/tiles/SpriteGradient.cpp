/*
 * Colours a sprite between two colours through a material. Refresh looks up a name, lets SetColors
 * take over the colours it finds, and passes top and bottom to SetColorAndApply, the one step that
 * writes to the renderer.
 */
#include "game/tiles/SpriteGradient.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

const SpriteGradient::ColorInfo* SpriteGradient::GeInfoColorByName(std::string_view name) const {
    // The result points into colorInfos, so it must not be kept across a change of that list.
    const auto found = std::ranges::find(colorInfos, name, &ColorInfo::name);
    return found == colorInfos.end() ? nullptr : &*found;
}

void SpriteGradient::SetColors(std::span<const engine::Color> colors) {
    if (colors.size() > 0) bottom = colors[0];
    if (colors.size() > 1) top = colors[1];
}

void SpriteGradient::Refresh(std::string_view name) {
    if (const ColorInfo* info = GeInfoColorByName(name)) SetColors(info->colors);
    SetColorAndApply(top, bottom);
}

// The renderer's own alpha is multiplied in by the shader.
void SpriteGradient::SetColorAndApply(engine::Color newTop, engine::Color newBottom) {
    top = newTop;
    bottom = newBottom;
    engine::SpriteRenderer& renderer = *Owner().Get<engine::SpriteRenderer>();
    // Both ends must be the default colour to count as plain; one tinted end is enough to need the
    // material.
    const bool isPlain = top == engine::Color() && bottom == engine::Color();
    renderer.material = isPlain ? nullptr : material;  // plain sprites are drawn together
    if (isPlain) return;
    renderer.values.Set("_TopColor", top);
    renderer.values.Set("_BottomColor", bottom);
    // The height is read at this moment, so a sprite that is resized needs another call.
    renderer.values.Set("_Height", renderer.Size().y);
}

}  // namespace game
