/*
 * Keeps a queue of pending moves and judges button presses against its front. LaunchMove adds a
 * move at the back. A press goes through Judge, which rates it and starts the reactions, and then
 * to CompleteMove, which takes the front move away and reports the result as OnNoteHit. OnFrame
 * sends an unanswered move down the same path as Missed. Times are in beats of the song.
 */
#include "game/safemode/brawnlark/play/MovesManager.h"

#include "engine/base/math/Numbers.h"
#include "game/safemode/brawnlark/menus/Date.h"
#include "game/safemode/brawnlark/play/BeatsManager.h"
#include "game/safemode/brawnlark/play/Player.h"
#include "game/safemode/brawnlark/sound/SoundManager.h"
#include "game/safemode/brawnlark/stage/SelfDestroyer.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::brawnlark {
namespace {
constexpr float kOffbeat = 0.1f;     // notes that start later than this after a beat stand aside
constexpr float kReactionBeats = 2;  // beats that her reaction to an answer lasts
}  // namespace

void MovesManager::OnEnabled() {
    Listen(safemode::SafeModeEventManager::Subscribe(safemode::SafeModeEventID::PlayerInput,
                                                     {this, &MovesManager::OnPlayerInput}));
    Listen(safemode::SafeModeEventManager::Subscribe(safemode::SafeModeEventID::OnMidiNoteTriggered,
                                                     {this, &MovesManager::LaunchMove}));
}

// ---------------------------------------------------------------- she shows a move
void MovesManager::LaunchMove(const safemode::EventData& data) {
    if (data.empty()) return;
    // The event carries the start beat, the move and the row of the staff, in this order.
    const float startBeat = *safemode::Payload<float>(data);
    MoveData& move = *safemode::Payload<MoveData>(data, 1);
    const engine::Vec2 end = PlaceOf(startBeat, move.KeyCode, *safemode::Payload<int>(data, 2));
    Note& note = safemode::SafeModePoolSystem::Instance()->Spawn(*move.NotePrefab, {noteStart, 0});
    note.Initalize({noteStart, end}, startBeat, move.NoteDuration);
    // Judge and OnFrame look at the front alone, so moves must be launched in the order in which
    // they fall due.
    activeMoves.push_back({startBeat, move, note});
    SoundManager::PlayTweet(move.KeyCode);
    date->TriggerAnimation(move.AnimationKey, startBeat, move.AnimationDuration);
}

engine::Vec2 MovesManager::PlaceOf(float startBeat, PlayerInputType key, int row) const {
    // Indexed by the value of the button, so the order must follow PlayerInputType: LeftArrow is 1
    // and takes leftX.
    const float columns[] = {middleX, leftX, rightX};
    engine::Vec2 place{columns[static_cast<int>(key)], 0};
    // A row past the end takes the last height: with three heights, row 5 gives index 2. Without
    // heights y stays 0.
    if (!rowHeights.empty()) place.y = rowHeights[std::min(static_cast<std::size_t>(row), rowHeights.size() - 1)];
    if (startBeat - std::floor(startBeat) > kOffbeat) place += engine::Vec2(offbeatOffsetX, offbeatOffsetY);
    return place;
}

// ---------------------------------------------------------------- he answers
void MovesManager::OnPlayerInput(const safemode::EventData& data) {
    if (const auto* pressed = safemode::Payload<PlayerInputType>(data)) CompleteMove(Judge(*pressed));
}

EMoveCompletionType MovesManager::Judge(PlayerInputType pressed) {
    const float now = BeatsManager::SongPositionInBeats();
    const Move* move = activeMoves.empty() ? nullptr : &activeMoves.front();
    // Above zero is too late. With a due beat of 8, an inputDelay of 0.05 and a press at 8.2, late
    // is 0.15: beyond perfectDistance but within goodDistance, so Late.
    const float late = move ? now - inputDelay - move->Due() : 0;
    // A press with no move near it gets a wrong reaction on the nearest whole beat, but the
    // pending move stays and can still be answered.
    if (!move || std::abs(late) > goodDistance) {
        React(pressed, static_cast<float>(engine::RoundToEven(now)), 1, true);
        return EMoveCompletionType::NoMove;
    }
    // Inside the window the wrong button uses up the move, however good the timing.
    const bool isWrong = pressed != move->Data->KeyCode;
    React(pressed, move->Due(), move->Data->AnimationDuration, isWrong);
    if (isWrong) return EMoveCompletionType::Wrong;
    if (std::abs(late) <= perfectDistance) return EMoveCompletionType::Perfect;
    return late > 0 ? EMoveCompletionType::Late : EMoveCompletionType::Early;
}

void MovesManager::React(PlayerInputType pressed, float beat, float duration, bool isWrong) {
    player->TriggerAnimation(pressed, beat, duration, isWrong);
    date->TriggerAnimation(isWrong ? "ReactWrong" : "ReactPerfect", beat, kReactionBeats);
}

void MovesManager::OnFrame() {
    if (activeMoves.empty()) return;
    if (BeatsManager::SongPositionInBeats() - activeMoves.front().Due() > goodDistance) {
        CompleteMove(EMoveCompletionType::Missed);
    }
}

void MovesManager::CompleteMove(EMoveCompletionType completion) {
    // NoMove can come with an empty queue, so it must leave before front() is called.
    if (completion == EMoveCompletionType::NoMove) return;
    activeMoves.front().Note->Complete(completion, FeedbackFor(completion));
    activeMoves.pop_front();
    // Raised after the removal, so listeners find the queue without this move.
    safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::OnNoteHit, {completion});
}

const SelfDestroyer& MovesManager::FeedbackFor(EMoveCompletionType completion) const {
    switch (completion) {
        case EMoveCompletionType::Early: return *earlyPrefab;
        case EMoveCompletionType::Late: return *latePrefab;
        case EMoveCompletionType::Perfect: return *perfectPrefab;
        case EMoveCompletionType::Wrong: return *wrongPrefab;
        default: return *missedPrefab;
    }
}

}  // namespace game::brawnlark
