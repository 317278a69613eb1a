/*
 * Moves the shown part of a loading bar towards a target. SetProgress stores the target and starts
 * the time over, OnFrame closes the gap, and Show updates those widgets that are set.
 */
#include "game/app/loading/LoadingBarController.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ui/LocalizationData.h"

namespace game {

void LoadingBarController::SetProgress(float percent) {
    const float part = std::clamp(percent / 100, 0.0f, 1.0f);
    // Reporting the same value again does not start the time over, so it cannot prolong the glide.
    if (std::exchange(target_, part) != part) secondsLeft_ = _animationDuration;
}

void LoadingBarController::OnFrame() {
    if (_currentProgress == target_) return;
    // The squares multiply up over the frames: halfway through 0.5 seconds a quarter of the
    // distance is left, whatever the frame rate.
    const float left = std::max(0.0f, secondsLeft_ - engine::TheClock().unscaledDelta), part = left / secondsLeft_;
    Show(left > 0 ? std::lerp(target_, _currentProgress, part * part) : target_);  // slower towards the end
    secondsLeft_ = left;
}

void LoadingBarController::SetMessage(std::string text) {
    _loadingTextFormat = std::move(text);
    // Redraws at once, since OnFrame does nothing while the bar rests.
    Show(_currentProgress);
}

void LoadingBarController::Show(float part) {
    _currentProgress = part;
    const std::string percent = std::to_string(static_cast<int>(std::nearbyint(part * 100)));
    if (_slider) _slider->Set(part);
    if (_rotatingIcon) _rotatingIcon->SetLocalAngles({0, 0, part * -720});
    const std::string& format = _loadingTextFormat;
    if (_percentText)
        _percentText->text =
            format.empty() ? LocalizationData::Get("start.loading") : engine::Replace(format, "{0}", percent);
    if (_numberText) _numberText->text = engine::FormatNumber(part, "P0");
}

}  // namespace game
