#pragma once
#include "engine/base/DateTime.h"

namespace game {

struct RewardSongData;
struct ShopData;

// Players whose words are not to be shown.
struct MuteUser {
    std::vector<std::string> listUserIdMuted;
    bool CheckUserMute(const std::string& userId, const std::string& deviceId) const;
    void AddUserMute(const std::string& id);
    void RemoveUserMute(const std::string& userId, const std::string& deviceId);
    DESCRIBED(MuteUser, listUserIdMuted)
};

// Videos watched toward unlocking each song.
struct CountVideoAdsSongUnlock {
    int id = 0;
    int videoWatchedCount = 0;
    DESCRIBED(CountVideoAdsSongUnlock, id, videoWatchedCount)
};
struct VideoAdsSongUnlock {
    std::vector<CountVideoAdsSongUnlock> listWatched;
    int GetVideoWatched(int songID) const;
    int SetVideoWatched(int songID);  // counts one more video, and answers how many there were
    int GetNumVideoAdsUnlock() const { return static_cast<int>(listWatched.size()); }
    DESCRIBED(VideoAdsSongUnlock, listWatched)
};

// The part of the profile that goes with the player to another device.
struct SyncLocalData {
    std::int64_t current_game_time = 0;  // the last known server time, in the player's zone
    std::vector<std::string> songFirstPlayed;
    std::shared_ptr<game::MuteUser> muteUser = std::make_shared<game::MuteUser>();
    std::shared_ptr<VideoAdsSongUnlock> countVideoAdsSongUnlock = std::make_shared<VideoAdsSongUnlock>();
    std::shared_ptr<ShopData> shopData;
    bool wordHuntReward = false;
    int wordHuntCycle = 0;
    int CurrentSongShard = 0;
    int CurrentDailyShard = 0;
    engine::DateTime LastDate;
    std::int64_t NoInterAdsExpiryTime = 0;  // ticks, and whose time it is in the top two bits

    SyncLocalData();
    void AfterReading();
    std::int64_t GetCurrentTime() const { return current_game_time; }
    void SetCurrentTime(std::int64_t ticks) { current_game_time = ticks; }
    // What was claimed on an earlier day no longer counts.
    std::shared_ptr<game::RewardSongData> RewardSongData() const;
    void SetRewardSongData(std::shared_ptr<game::RewardSongData> data) { rewardSongData_ = std::move(data); }
    std::shared_ptr<VideoAdsSongUnlock> CountVideoAdsSongUnlock() const { return countVideoAdsSongUnlock; }
    void SetCountVideoAdsSongUnlock(std::shared_ptr<VideoAdsSongUnlock> count) {
        countVideoAdsSongUnlock = std::move(count);
    }

    // The videos are written under both names that versions of the game have read.
    DESCRIBED(SyncLocalData, current_game_time, songFirstPlayed, muteUser, countVideoAdsSongUnlock, shopData,
              wordHuntReward, wordHuntCycle, CurrentSongShard, CurrentDailyShard, LastDate, NoInterAdsExpiryTime,
              (RewardSongData, Sets(&SyncLocalData::SetRewardSongData), "RewardSongData"),
              (CountVideoAdsSongUnlock, Sets(&SyncLocalData::SetCountVideoAdsSongUnlock), "CountVideoAdsSongUnlock"))

private:
    std::shared_ptr<game::RewardSongData> rewardSongData_;
};

}  // namespace game

// Described in one source file, so that only that one needs the records declared above.
template <>
const engine::Type& engine::TypeFor<game::SyncLocalData>::Get();
