/*
 * Counts the results up one after another, each for _countDuration seconds before the next begins.
 */
#include "game/safemode/vellotap/menu/AccuracyResult.h"

#include "engine/base/math/Numbers.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

void AccuracyResult::ShowResults(int perfect, int great, int good, int miss) {
    const int counts[] = {perfect, great, good, miss};
    // Entries beyond the four counts keep their target, and counts without an entry are left out.
    for (std::size_t i = 0; i < std::min(accuracies.size(), std::size(counts)); ++i) accuracies[i].target = counts[i];
    Start(ShowAllAccuracies());
}
engine::Routine AccuracyResult::ShowAllAccuracies() {
    for (const AccuracyUI& accuracy : accuracies) co_await CountToTarget(accuracy);
}
// Taken by value, so the routine keeps its own copy across frames.
engine::Routine AccuracyResult::CountToTarget(AccuracyUI acc) {
    const auto show = [&](int number) { acc.txtItem->SetText(": " + std::to_string(number)); };
    for (float elapsed = 0; elapsed < _countDuration; co_await engine::NextFrame()) {
        elapsed += engine::TheClock().delta;
        show(engine::RoundToInt(static_cast<float>(acc.target) * std::min(elapsed / _countDuration, 1.0f)));
    }
    // With a duration of 0 the loop is skipped and this alone shows the number.
    show(acc.target);
}

}  // namespace game::vellotap
