#pragma once
// The small records that the profile is made of.
#include "engine/base/DateTime.h"

namespace game {

// The best moment of a song that the player may go on from.
struct CheckpointDataModel {
    std::string songId;
    int score = 0;
    int star = 0;
    DESCRIBED(CheckpointDataModel, songId, score, star)
};

// A song the player has played, known by its id, the content service's, or both.
struct SongHistoryData {
    int songID = 0;
    std::string zrmID;
    std::int64_t lastTimePlayed = 0;  // seconds since 1970, by the player's clock
    bool IsOf(int id, std::string_view contentId) const {
        return (songID > 0 && songID == id) || (!zrmID.empty() && zrmID == contentId);
    }
    DESCRIBED(SongHistoryData, songID, zrmID, lastTimePlayed)
};

// The reward of a day, offered for a video or claimed without one. Times are ticks of the device's clock.
struct DailyRewardWithAds {
    std::int64_t timeCache = 0;
    bool isActive = false;
    bool realActive = false;
    DailyRewardWithAds() = default;
    explicit DailyRewardWithAds(bool active) : timeCache(engine::DateTime::Now().ticks), isActive(active) {}
    DESCRIBED(DailyRewardWithAds, timeCache, isActive, realActive)
};
struct DailyRewardNormalUserClaimed {
    std::int64_t timeOpen = 0;
    int currentClaimed = 0;
    bool claimed = false;
    bool loop = false;
    DESCRIBED(DailyRewardNormalUserClaimed, timeOpen, currentClaimed, claimed, loop)
};

struct AccountInfo {
    std::string type, facebook_id, account_id, name, email;
    DESCRIBED(AccountInfo, type, facebook_id, account_id, name, email)
};

}  // namespace game
