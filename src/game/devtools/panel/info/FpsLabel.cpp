#include <fmt/format.h>

#include "engine/time/Clock.h"
#include "engine/ui/Label.h"

namespace game {

// Shows frames a second, twice a second anew.
class FpsLabel : public engine::Component {
    DESCRIBED(FpsLabel)

    void OnFrame() override {
        constexpr float kPeriod = 0.5f;
        ++frames_;
        seconds_ += engine::TheClock().unscaledDelta;
        if (seconds_ < kPeriod) return;
        Owner().Get<engine::Label>()->text = fmt::format("{:.0f} fps", static_cast<float>(frames_) / seconds_);
        frames_ = 0;
        seconds_ = 0;
    }
    int frames_ = 0;
    float seconds_ = 0;
};

}  // namespace game
