/*
 * Steps through the backgrounds with a stored index instead of using the mood that a message
 * carries. Creation sets the index to its start, and each mood message with data shows the current
 * index and moves it on.
 */
#include "game/themes/variants/SequentialMoodChangeThemeController.h"

#include <fmt/format.h>

#include "game/kit/logging/LogV2.h"

namespace game {

void SequentialMoodChangeThemeController::OnCreated() {
    ThemeController::OnCreated();
    ResetMoodIndex();
}

void SequentialMoodChangeThemeController::OnMoodChange(const Message& message) {
    if (message.data) ShowMood(GetNextMoodIndex());
}

int SequentialMoodChangeThemeController::GetNextMoodIndex() {
    const int count = static_cast<int>(moodChangeBgs.size());
    const int next = _currentMoodIndex + 1;
    // Returns the index from before the step. With three backgrounds from 0, calls give 0, 1, 2
    // and then 0 again, or 2 from there on without wrapping.
    return std::exchange(_currentMoodIndex, next < count ? next : _wrapAround ? 0 : count - 1);
}

void SequentialMoodChangeThemeController::SetMoodIndex(int index) {
    if (index >= 0 && index < std::ssize(moodChangeBgs)) {
        _currentMoodIndex = index;
        return;
    }
    LogV2::LogWarning(fmt::format("[SequentialMoodChangeThemeController] Invalid mood index: {}. Valid range: 0-{}",
                                  index, std::ssize(moodChangeBgs) - 1));
}

}  // namespace game
