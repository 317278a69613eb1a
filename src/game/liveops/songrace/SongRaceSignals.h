#pragma once
// The signals of the race, declared in the game's scope.
#include "game/liveops/songrace/SongRaceTables.h"

namespace game {

struct SongRaceStartEvent {};  // also when a saved race goes on
struct SongRaceEndEvent {};
struct SongRaceCoolDownCompleteEvent {};
struct SongRaceReceiveRewardEvent {
    SongRaceRewardConfig RewardConfig;
};
struct SongRaceRefreshSongListEvent {};  // another card belongs into the song lists
struct SongRaceCheckLooseWinSignal {};   // the race may be over: show how it ended

}  // namespace game
