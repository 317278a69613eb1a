#pragma once
// What the result scene and the result card on home both do.
#include "engine/time/Routine.h"
#include "game/player/GamePlayMode.h"

namespace game {

// The result of a play is shown on home, and there has been one.
bool IsResultOnHome();

// Home has the latest play to show: one that was not left before its first tile, and that no screen has shown yet.
// A song of the lava quest is shown on the lake.
bool HasResultForHome();

// The play is over for good: its content ids are forgotten, the tutorial counts as done, and its time is added up.
void ClosePlay();

// Tells the rankings of the play. Answers whether the popup of a new rank may come of it: there is one in all, and it
// gives way to the album's announcement.
bool CheckForRankUp(bool announcesAlbum);

// Runs the offers that features have registered for a result, once `isTold` and the screen have been quiet for long
// enough to have counted all that was won.
engine::Routine OfferWhatWaits(std::function<bool()> isTold);
bool IsPopupShown();  // besides that of a new level

// `name` as it is in the normal mode, else with the mode: "replay_lava_quest".
std::string PlayTypeOf(const std::string& name, GAME_PLAY_MODE mode);

}  // namespace game
