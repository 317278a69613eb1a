/*
 * Counts an ad down in unscaled time and redraws its ring and number each frame, until the time
 * runs out or Close stops it.
 */
#include "platform/ads/AdScreen.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace platform {

void AdScreen::Begin(float length, bool isRewarded) {
    left_ = length_ = length;
    promise->SetActive(isRewarded);
    ShowTimeLeft();
}

void AdScreen::OnFrame() {
    if (IsOver()) return;
    left_ -= engine::TheClock().unscaledDelta;
    ShowTimeLeft();
}

void AdScreen::ShowTimeLeft() const {
    if (WasWatched()) return;
    ring->fillAmount = left_ / length_;
    // Rounds up, so 4.2 seconds left reads 5.
    seconds->SetNumber(static_cast<int>(std::ceil(left_)));
}

}  // namespace platform
