#pragma once
#include "engine/draw/DrawList.h"
#include "engine/motion/Curve.h"

namespace engine {

// A colour that each particle has for itself, or goes through while it lives. In data:
//     "gold"                the same for all
//     "gold..goldPale"       any between two
//     "goldPale gold@0.3 #FFD16600"  from a gradient (see Gradient): any of it at birth, in its order over a life
class Shade {
public:
    Shade() = default;
    Shade(Color always) : from_(always), to_(always) {}
    Shade(Color from, Color to) : from_(from), to_(to) {}
    explicit Shade(const Gradient& gradient);
    static Shade FromText(std::string_view text);

    Tint At(float place) const {  // 0..1
        if (ramp_) return ramp_->tints[static_cast<std::size_t>(std::clamp(place, 0.0f, 1.0f) * Ramp::kSteps + 0.5f)];
        return from_ == to_ ? Tint(from_) : Between(place);
    }
    bool Is(Color always) const { return !ramp_ && from_ == always && to_ == always; }

private:
    Tint Between(float place) const;
    struct Ramp {
        static constexpr int kSteps = 64;
        std::array<Tint, kSteps + 1> tints;
        DESCRIBED(Ramp)
    };
    Color from_, to_;
    std::shared_ptr<Ramp> ramp_;
    DESCRIBED(Shade, (from_, Mark::LeftOut), (to_, Mark::LeftOut), (ramp_, Mark::LeftOut))
};

}  // namespace engine
