/*
 * Makes amounts from curves or text, scales them and finds their largest size. Curves are read
 * into a table once, so that At has just two neighbouring steps to mix.
 */
#include "engine/particles/Amount.h"

namespace engine {

Amount::Amount(const Curve& least, const Curve& most) : ramp_(std::make_shared<Ramp>()) {
    // One step beyond time 1 is needed: there At has i = 64 and still reads i + 1.
    for (int i = 0; i < Ramp::kSteps + 2; ++i) {
        const float time = static_cast<float>(i) / Ramp::kSteps;
        ramp_->least[static_cast<std::size_t>(i)] = least.At(time);
        ramp_->most[static_cast<std::size_t>(i)] = most.At(time);
    }
}

Amount Amount::FromText(std::string_view text) {
    const auto constant = [](std::string_view one) { return Curve::FromText(one).At(0); };
    if (const std::size_t dots = text.find(".."); dots != text.npos) {
        return {constant(text.substr(0, dots)), constant(text.substr(dots + 2))};
    }
    if (const std::size_t bar = text.find('|'); bar != text.npos) {
        return {Curve::FromText(text.substr(0, bar)), Curve::FromText(text.substr(bar + 1))};
    }
    const Curve curve = Curve::FromText(text);
    // A single key stays a plain number without a table, which lets Is recognise it.
    return curve.keys.size() == 1 ? Amount(curve.keys[0].value) : Amount(curve);
}

Amount Amount::Times(float factor) const {
    Amount product(least_ * factor, most_ * factor);
    if (!ramp_) return product;
    // Copies of an amount share their table, so the product needs its own before it is scaled.
    product.ramp_ = std::make_shared<Ramp>(*ramp_);
    for (auto* side : {&product.ramp_->least, &product.ramp_->most}) {
        for (float& value : *side) value *= factor;
    }
    return product;
}

float Amount::Most() const {
    float most = std::max(std::abs(least_), std::abs(most_));
    if (!ramp_) return most;
    for (const auto* side : {&ramp_->least, &ramp_->most}) {
        for (const float value : *side) most = std::max(most, std::abs(value));
    }
    return most;
}

}  // namespace engine
