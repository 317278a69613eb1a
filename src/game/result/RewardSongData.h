#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Songs given for ads that were watched.
struct RewardSongData {
    struct SongID {
        int id = 0;
        std::string zrmId;
        DESCRIBED(SongID, id, zrmId)
    };
    int CurrentWatched = 0;     // ads watched for the next song
    int CurrentDailyClaim = 0;  // songs given on the day that the next two name
    int DayOfYear = 0;
    int Year = 0;
    std::optional<std::vector<int>> SongRewarded;  // only in files of older versions
    std::vector<SongID> SongRewardedNew;
    DESCRIBED(RewardSongData, CurrentWatched, CurrentDailyClaim, DayOfYear, Year, SongRewarded, SongRewardedNew)
};

}  // namespace game
