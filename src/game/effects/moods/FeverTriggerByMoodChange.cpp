/*
 * Turns mood messages into hide, prepare and display calls on the fever controller. The mood map
 * of the current song decides the path: either the highest mood itself drives the calls, or a
 * running count does. The count and the last code are reset whenever the core is ready to play.
 */
#include "game/effects/moods/FeverTriggerByMoodChange.h"

#include "game/effects/moods/FeverController.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {
namespace {

constexpr int kHighestMood = 4;

}  // namespace

void FeverTriggerByMoodChange::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(MessageBusType::MoodChange, {this, &FeverTriggerByMoodChange::OnMoodChange});
    Listen(core, core.OnReadyToPlay, {this, &FeverTriggerByMoodChange::Rewind});
}

// A song that is begun anew halfway would otherwise go on counting, and have its fever too early.
void FeverTriggerByMoodChange::Rewind() {
    _moodChangedCount = 0;
    _lastMoodChangeCode = -1;
    _feverController->Hidden();
}

void FeverTriggerByMoodChange::OnMoodChange(const Message& message) {
    const int* code = message.data.Find<int>();
    if (!code || std::exchange(_lastMoodChangeCode, *code) == *code) return;
    const auto& moods = GamePlayCore::Instance().MoodMap();
    if (std::ranges::count(moods, kHighestMood, &TimedMood::second) == 0) return CountChange();
    if (*code != kHighestMood) return _feverController->Hidden();
    // No earlier mood prepares on this path, so it is done here, directly before the display that
    // depends on it.
    _feverController->Prepare();
    _feverController->TriggerFever();
}

// With 3 entries in the map, the first change hides, the third prepares, and the fourth displays
// and restarts the count.
void FeverTriggerByMoodChange::CountChange() {
    if (_moodChangedCount == 0) _feverController->Hidden();
    const auto changes = static_cast<int>(GamePlayCore::Instance().MoodMap().size());
    if (_moodChangedCount == changes - 1) _feverController->Prepare();
    if (_moodChangedCount++ != changes) return;
    _feverController->TriggerFever();
    _moodChangedCount = 0;
}

}  // namespace game
