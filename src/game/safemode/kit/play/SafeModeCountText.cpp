/*
 * Runs a number from 0 up to a count and writes it into a label at each step.
 */
#include "game/safemode/kit/play/SafeModeCountText.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"

namespace game::safemode {

void SafeModeCountText::ShowCount(int count) {
    engine::TheTweens().Kill(*this);
    engine::TweenOf<float>(
        *this, [] { return 0.0f; },
        [this](const float& number) { countText->text = engine::FormatNumber(std::floor(number) * unit, form); },
        static_cast<float>(count), durationShow);
}

}  // namespace game::safemode
