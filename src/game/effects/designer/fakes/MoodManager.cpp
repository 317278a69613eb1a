/*
 * Keeps a mood index that instances share, counted from 0, while levels are set and shown from 1.
 */
#include "game/effects/designer/fakes/MoodManager.h"

#include <fmt/format.h>

#include "engine/base/PerRun.h"
#include "engine/ui/Label.h"

namespace game {
namespace {

constexpr int kMoods = 4;

engine::PerRun<int> moodIndex;

}  // namespace

int MoodManager::CurrentMoodIndex() { return *moodIndex; }

// Level 0 becomes index 0, and level 9 becomes index 3.
void MoodManager::SetMoodLevel(int mood) { *moodIndex = std::clamp(mood, 1, kMoods) - 1; }

void MoodManager::OnTap() {
    // Level 4 wraps round: 4 % 4 + 1 = 1.
    SetMoodLevel(CurrentMoodLevel() % kMoods + 1);
    UpdateMoodText();
}

void MoodManager::UpdateMoodText() const {
    if (moodText) moodText->text = fmt::format("Mood Level: {}", CurrentMoodLevel());
}

}  // namespace game
