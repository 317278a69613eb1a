#include "engine/particles/Shade.h"

namespace engine {

Shade::Shade(const Gradient& gradient) : ramp_(std::make_shared<Ramp>()) {
    for (int i = 0; i <= Ramp::kSteps; ++i) {
        ramp_->tints[static_cast<std::size_t>(i)] = gradient.At(static_cast<float>(i) / Ramp::kSteps);
    }
}

Shade Shade::FromText(std::string_view text) {
    if (const std::size_t dots = text.find(".."); dots != text.npos) {
        return {Color::FromText(text.substr(0, dots)), Color::FromText(text.substr(dots + 2))};
    }
    const Gradient gradient = Gradient::FromText(text);
    return gradient.keys.size() == 1 ? Shade(gradient.keys[0].color) : Shade(gradient);
}

Tint Shade::Between(float place) const {
    const auto mix = [place](float a, float b) { return a + (b - a) * place; };
    return Color{mix(from_.r, to_.r), mix(from_.g, to_.g), mix(from_.b, to_.b), mix(from_.a, to_.a)};
}

}  // namespace engine
