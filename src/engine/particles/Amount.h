#pragma once
#include "engine/motion/Curve.h"

namespace engine {

// A number that each particle has for itself, or goes through while it lives. In data:
//     3              the same for all
//     "2..4"         any between two
//     "0 1@0.2 0"    read from a curve (see Curve)
//     "0 1 | 0 3"    any between two curves
class Amount {
public:
    Amount() = default;
    Amount(float always) : least_(always), most_(always) {}
    Amount(float least, float most) : least_(least), most_(most) {}
    explicit Amount(const Curve& curve) : Amount(curve, curve) {}
    Amount(const Curve& least, const Curve& most);
    static Amount FromText(std::string_view text);

    // `time` goes from 0 to 1; `chance`, too, and says where between the least and the most.
    float At(float time, float chance) const {
        if (!ramp_) return least_ + (most_ - least_) * chance;
        const float place = std::clamp(time, 0.0f, 1.0f) * Ramp::kSteps;
        const auto i = static_cast<std::size_t>(place);
        const float least = ramp_->least[i], most = ramp_->most[i];
        const float from = least + (most - least) * chance;
        const float to = ramp_->least[i + 1] + (ramp_->most[i + 1] - ramp_->least[i + 1]) * chance;
        return from + (to - from) * (place - static_cast<float>(i));
    }
    bool Is(float always) const { return !ramp_ && least_ == always && most_ == always; }
    Amount Times(float factor) const;
    float Most() const;  // the farthest from 0 that it can be

private:
    struct Ramp {  // curves are read often: at steps, once
        static constexpr int kSteps = 64;
        std::array<float, kSteps + 2> least, most;
        DESCRIBED(Ramp, least, most)
    };
    float least_ = 0, most_ = 0;
    std::shared_ptr<Ramp> ramp_;
    DESCRIBED(Amount, (least_, Mark::LeftOut), (most_, Mark::LeftOut), (ramp_, Mark::LeftOut))
};

}  // namespace engine
