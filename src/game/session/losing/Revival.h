#pragma once
// The way back into a lost play, whichever offer leads there.
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

namespace Revival {

inline constexpr const char* kSongMode = "normal";  // as analytics knows every play
const ConfigSongDataItem& Song();
int Count();  // of this play, so far

bool IsAwaited();  // the play is lost, and has neither gone on nor ended since
bool IsFreeInTutorial();
bool HasFreeLeft();  // of those; unless there is no end of them, each one given is counted under kFreeGiven
inline constexpr const char* kFreeGiven = "free-revive-amount";
bool IsFreeInSongRace();
bool HasMascot();          // the revive screen is switched on
bool IsOfferedOnScreen();  // in this play; otherwise the continue popup asks, or nobody

struct Terms {
    bool withShield = false;  // the next miss is forgiven
    bool withRewind = false;  // otherwise the play waits for a tap on the lowest tile
};
// Does nothing unless one is awaited: of two answers the first counts, and none after the end.
void Grant(Terms terms);
void GoOn();  // uncounted and unannounced
void Decline();

// The reward comes as the message RewardForContinueGame.
void AskForVideo();
void LogClick(int numContinue, const char* reviveType, const char* by);
void LogSuccess(int numContinue, const char* by);
void LogOption(const char* option);  // what the player chose on an offer

}  // namespace Revival
}  // namespace game
