#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
}

namespace game {

// Dyes the sprite beside it, from one colour at its foot to another at its head. White leaves it as it is.
class SpriteGradient : public engine::Component {
public:
    static constexpr std::string_view DEFAULT = "default";
    struct ColorInfo {
        std::string name;
        std::vector<engine::Color> colors;  // of the foot, and of the head
        engine::Color holdColor;
        DESCRIBED(ColorInfo, name, colors, holdColor)
    };

    engine::Color top, bottom;
    std::vector<ColorInfo> colorInfos;
    engine::Ref<engine::Material> material;  // with the shader "SpriteGradient"

    const ColorInfo* GeInfoColorByName(std::string_view name) const;
    void SetColors(std::span<const engine::Color> colors);  // from the foot; what is missing stays
    void Refresh(std::string_view name);                    // shows the colours of that name, or else those it has
    void SetColorAndApply(engine::Color newTop, engine::Color newBottom);

    DESCRIBED(SpriteGradient, top, bottom, colorInfos, material)
};

}  // namespace game
