#include "game/ui/parts/CountingNumber.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"

namespace game {

void CountingNumber::Set(std::int64_t value) {
    counting_.Kill();
    Show(value);
}

void CountingNumber::CountTo(std::int64_t value) {
    counting_.Kill();
    const auto from = static_cast<double>(shown_);
    counting_ = engine::TweenOf<double>(
                    *this, [from] { return from; }, [this](const double& now) { Show(std::llround(now)); },
                    static_cast<double>(value), seconds)
                    .SetEase(ease)
                    .SetUnscaled()
                    .OnComplete({this, &CountingNumber::Arrive});
}

void CountingNumber::Show(std::int64_t value) {
    shown_ = value;
    Owner().Get<engine::Label>()->text = engine::Format(pattern, value);
}

}  // namespace game
