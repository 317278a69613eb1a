#pragma once
// What the result scene and the result card on home both do.
#include "engine/time/Routine.h"
#include "game/player/GamePlayMode.h"

namespace game {

struct PopupRequest;

// Results are shown on home, and there is one to show.
bool IsResultOnHome();

// Home still has to show the result of the latest play. Not of one that was left before its first tile, nor of a song
// of the lava quest, whose result is shown there.
bool HasResultForHome();

// The play is over for good: its content ids are forgotten, the tutorial counts as done, and its time is added up.
void ClosePlay();

// Tells the rankings of the play. Answers whether the popup of a new rank may come of it: there is one in all, and it
// gives way to the album's announcement.
bool CheckForRankUp(bool announcesAlbum);

// The popup for the gift boxes that the song held, if there were any. It comes before the card.
std::vector<PopupRequest> GiftBoxesOfPlay();

// Runs the offers that features have registered for a result, once `isTold` and the screen have been quiet for long
// enough to have counted all that was won.
engine::Routine OfferWhatWaits(std::function<bool()> isTold);
bool IsPopupShown();  // besides that of a new level

// The type of a play for analytics: `name`, followed by the mode unless that is the normal one: "replay_lava_quest".
std::string PlayTypeOf(const std::string& name, GAME_PLAY_MODE mode);

}  // namespace game
