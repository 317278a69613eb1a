#include "game/ads/progress/AdSongProgress.h"

#include <fmt/format.h>

#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"

namespace game {

RewardSongData& AdSongProgress::Data() {
    SyncLocalData& synced = PlayerDataService::Instance().GetPlayerData().SyncLocalData();
    if (!synced.RewardSongData()) synced.SetRewardSongData(std::make_shared<RewardSongData>());
    return *synced.RewardSongData();
}

// The newer break has chests of its own.
bool AdSongProgress::IsClaimable() {
    const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
    return config.GetFSCommercialBreakType() == FSCommercialBreakType::OLD &&
           Data().CurrentDailyClaim < RewardSongDataComponent().songs && RewardSongs::NextChestSong();
}

void AdSongProgress::Begin() {
    isOpened_ = false;
    song = RewardSongs::NextChestSong();
    PlayerDataService::Instance().ForceSave(true);
    if (!IsClaimable()) MessageBus::Announce({MessageBusType::DoneRewardInterAds, {}});
}

void AdSongProgress::CountAd() const {
    RewardSongData& data = Data();
    const engine::DateTime today = engine::DateTime::Now();
    ++data.CurrentWatched;
    data.DayOfYear = today.DayOfYear();
    data.Year = today.Year();
    PlayerDataService::Instance().ForceSave(true);
    GlobalService::Instance().isInRewardScreen = true;
    AnalyticsHelper::LogRewardSongShown(song->songName, fmt::format("{}_{}", data.CurrentWatched, config.ads));
}

void AdSongProgress::Claim() {
    const int wonToday = ++Data().CurrentDailyClaim;
    Data().CurrentWatched = std::max(Data().CurrentWatched - config.ads, 0);
    isOpened_ = true;
    RewardSongs::Give(*song, UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG3);
    AnalyticsHelper::LogRewardSongReceived(song->songName, fmt::format("{}_{}", wonToday, config.songs), config.ads);
    MessageBus::Announce({MessageBusType::ISAdHasReward, {}});
    MessageBus::Announce({MessageBusType::UserDataChanged, {}});
}

}  // namespace game
