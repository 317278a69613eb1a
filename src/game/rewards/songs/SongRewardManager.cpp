#include "game/rewards/songs/SongRewardManager.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/rewards/RewardSongs.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

using engine::ThePreferences;
constexpr const char *kCount = "FS_PROGRESSION_RW_COUNT", *kLastClaimed = "FS_LAST_CLAIM_REWARD_INDEX",
                     *kOwed = "IS_OWE_FS_REWARD_IDX";

}  // namespace

FSProgressionModel SongRewardManager::Ladder() {
    FSProgressionModel ladder = ConfigManager::Instance().GameConfigsFrb().fs_progression;
    ladder.fs.resize(std::min(ladder.fs.size(), ladder.songAmount.size()));
    return ladder;
}

std::string SongRewardManager::NameOf(int step) {
    const FSProgressionModel ladder = Ladder();
    const auto at = static_cast<std::size_t>(step);
    return fmt::format("{}fs_{}song", ladder.fs[at], ladder.songAmount[at]);
}

int SongRewardManager::CurrentProgressionRwCount() { return ThePreferences().Int(kCount); }
int SongRewardManager::LastClaimedRwIdx() { return ThePreferences().Int(kLastClaimed, -1); }
int SongRewardManager::IsOweFSIdx() { return ThePreferences().Int(kOwed, -1); }

void SongRewardManager::CountAd(const std::vector<int>& fs) {
    const int count = CurrentProgressionRwCount() % std::max(fs.back(), 1) + 1;  // also after a longer ladder
    const auto reached = static_cast<int>(std::ranges::upper_bound(fs, count) - fs.begin()) - 1;
    ThePreferences().SetInt(kCount, count);
    if (reached != LastClaimedRwIdx()) ThePreferences().SetInt(kOwed, reached);
    ThePreferences().Save();
}

SongList SongRewardManager::OpenOwedChest(const std::string& placement) {
    const FSProgressionModel ladder = Ladder();
    const int step = std::min(IsOweFSIdx(), static_cast<int>(ladder.fs.size()) - 1);  // the ladder may be shorter now
    if (step < 0) return {};
    SongList songs = FindRewardSong(ladder.songAmount[static_cast<std::size_t>(step)]);
    if (songs.empty()) return {};  // it waits for new ones
    std::vector<std::string> names, ids;
    for (const SongPtr& song : songs) {
        RewardSongs::Give(*song, UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG3, NameOf(step));
        names.push_back(song->songName);
        ids.push_back(song->IdToString());
    }
    MarkOwedChestOpened(ladder.fs);
    AnalyticsHelper::LogRewardUnlockEvent({{"reward", NameOf(step)},
                                           {"song_name", engine::Join(names, ",")},
                                           {"song_id", engine::Join(ids, ",")},
                                           {"placement", placement}});
    MessageBus::Announce({MessageBusType::ISAdHasReward, {}});
    MessageBus::Announce({MessageBusType::UserDataChanged, {}});
    return songs;
}

void SongRewardManager::MarkOwedChestOpened(const std::vector<int>& fs) {
    ThePreferences().SetInt(kLastClaimed, IsOweFSIdx() == std::ssize(fs) - 1 ? -1 : IsOweFSIdx());
    ThePreferences().SetInt(kOwed, -1);
    ThePreferences().Save();
}

int SongRewardManager::NextStep(const std::vector<int>& fs) {
    const int next = (IsOweFSIdx() != -1 ? IsOweFSIdx() : LastClaimedRwIdx()) + 1;
    return next < std::ssize(fs) ? next : 0;
}

SongList SongRewardManager::FindRewardSongFromPool(const SongList& pool, int limit) {
    return RewardSongs::Pick(pool, limit, [](const ConfigSongDataItem& song) {
        return !SongUtilities::IsSongUnlock(song) && song.totalVideoUnlock < 2;
    });
}

SongList SongRewardManager::FindRewardSong(int limit) {
    SongList pool = ConfigManager::Instance().configSongData()->GetSongListFilter2(UGUI_Home::selectedSongTab());
    std::ranges::copy(RewardSongs::Catalogue(), std::back_inserter(pool));
    return FindRewardSongFromPool(pool, limit);
}

}  // namespace game
