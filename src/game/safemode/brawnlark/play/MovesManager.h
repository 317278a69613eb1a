/*
 * Declares the record of a pending move and the component that judges it. A Move ties the beat of
 * the demonstration to its data and its note on the staff, and Due gives the beat that presses are
 * measured against. The public fields set the timing windows and the layout of the staff.
 */
#pragma once
#include <deque>

#include "game/kit/signals/Listener.h"
#include "game/safemode/brawnlark/play/EMoveCompletionType.h"
#include "game/safemode/brawnlark/play/MoveData.h"
#include "game/safemode/brawnlark/play/Note.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::brawnlark {

class Date;
class Player;

// A pending move, not answered yet.
struct Move {
    // The beat on which she shows the move, not the one on which the answer is due.
    float StartBeat = 0;
    engine::Ref<MoveData> Data;
    engine::Ref<Note> Note;
    // A move shown on beat 4 with a NoteDuration of 4 is due on beat 8.
    float Due() const { return StartBeat + Data->NoteDuration; }
};

// The judge: spawns a note for each demonstrated move, and compares each press with the oldest pending one.
class MovesManager final : public Listener {
public:
    float inputDelay = 0;  // beats that the player hears the song late
    // Beats to either side of the due beat. By these values 0.1 off is perfect, 0.2 is early or
    // late, and 0.3 does not reach the move.
    float perfectDistance = 0.12f, goodDistance = 0.24f;
    engine::Vec2 noteStart{0};
    float leftX = 0, middleX = 0, rightX = 0;
    float offbeatOffsetX = 0, offbeatOffsetY = 0;
    // Heights by row; a row beyond the last takes the last.
    std::vector<float> rowHeights;
    engine::Ref<SelfDestroyer> earlyPrefab, latePrefab, perfectPrefab, wrongPrefab, missedPrefab;
    engine::Ref<Date> date;
    engine::Ref<Player> player;

    const std::deque<Move>& ActiveMoves() const { return activeMoves; }  // the oldest first
    DESCRIBED(MovesManager, inputDelay, perfectDistance, goodDistance, noteStart, leftX, middleX, rightX,
              offbeatOffsetX, offbeatOffsetY, rowHeights, earlyPrefab, latePrefab, perfectPrefab, wrongPrefab,
              missedPrefab, date, player)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void LaunchMove(const safemode::EventData& data);
    void OnPlayerInput(const safemode::EventData& data);
    EMoveCompletionType Judge(PlayerInputType pressed);
    void React(PlayerInputType pressed, float beat, float duration, bool isWrong);
    void CompleteMove(EMoveCompletionType completion);
    engine::Vec2 PlaceOf(float startBeat, PlayerInputType key, int row) const;
    const SelfDestroyer& FeedbackFor(EMoveCompletionType completion) const;

    std::deque<Move> activeMoves;
};

}  // namespace game::brawnlark
