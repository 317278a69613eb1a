#include "game/liveops/songrace/SongRaceModel.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/files/DataFolder.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/JsonSave.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventSession.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CoinsForSongs.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/rewards/RewardSongs.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

using engine::DateTime, engine::TimeSpan;

namespace {

engine::PerRun<SongRaceUtil> state;

UserAvatarSet ActiveSet() {
    const auto [isOn, chosen] = Singleton::FeatureConfig().AvatarSet.FetchConfigs();
    return isOn ? chosen.SetNumber : Singleton::GameInfo().AvatarSet();
}
AddressablesLabel ActiveAvatars() { return static_cast<AddressablesLabel>(ActiveSet()); }

constexpr int kMostSongs = 20;  // of one prize, whatever its table says

// The avatars that can still be won. The first FreeAvatarCount ones are free for everybody, so they are no prize.
std::vector<std::string> LockedAvatars() {
    const PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    const std::string prefix = Singleton::GameInfo().AvatarSetTable().Or(ActiveSet(), {}).Prefix;
    std::vector<std::string> locked;
    for (int i = UserProfileServices::FreeAvatarCount + 1; i <= SongRaceModel::GetTotalAvatarCount(); ++i) {
        if (std::string id = fmt::format("{}avatar_{}", prefix, i);
            !profile.unlockedAvatars.Has(id) && id != profile.avatarId)
            locked.push_back(std::move(id));
    }
    return locked;
}

SongList LockedSongs(int amount) {
    return RewardSongs::Pick(DefaultSongFilterStrategy().GetSongConfigs({}), std::min(amount, kMostSongs),
                             [](const ConfigSongDataItem& song) {
                                 return static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::Video &&
                                        SongUtilities::CanBeGiven(song);
                             });
}

}  // namespace

SongRaceUtil& TheSongRace() { return *state; }

// ---------------------------------------------------------------- the file
void SongRacePersistentHandler::SaveUserData(SongRaceUserData& record) {
    record.LastSaveTimeUTC = DateTime::UtcNow();
    engine::TheDataFolder().Write(kFile, engine::WriteJson(record, engine::JsonForm::Indented));
}

std::optional<SongRaceUserData> SongRacePersistentHandler::LoadSavedData() {
    SongRaceUserData record;
    if (!LoadJsonFile(kFile, engine::TypeOf<SongRaceUserData>(), &record)) return {};
    if (record.TotalStarsRequired < 1) return {};
    record.AccumulatedStars = std::max(record.AccumulatedStars, 0);
    return record;
}

// ---------------------------------------------------------------- the calendar
EventSession SongRaceModel::Calendar() {
    const int rest = Singleton::FeatureConfig().SongRace.Config().CooldownDurationInSeconds;
    return {expiry_,
            record_->NextActiveTimeUTC,
            {TimeSpan::FromSeconds(record_->EventDurationInSeconds), TimeSpan::FromSeconds(rest)}};
}

void SongRaceModel::CreateNewRaceData(const SongRaceConfig& config) {
    if (!record_) record_.emplace();
    record_->TotalStarsRequired = config.RequiredStarsForGoal;
    record_->AccumulatedStars = 0;
    record_->EventStartTimeUTC = DateTime::UtcNow();
    record_->EventDurationInSeconds = config.EventDurationInSeconds;
    record_->IsRewardClaimed = false;
    record_->Rivals = rivals_;
    record_->Rewards = rewards_;
    ++record_->SectionId;
    const SongRaceLocationState location = TheSongRace().SongRaceCurrentLocation;
    TheSongRace().Reset();
    TheSongRace().SongRaceCurrentLocation = location;
    expiry_ = record_->EventStartTimeUTC + TimeSpan::FromSeconds(record_->EventDurationInSeconds);
    Save();
}

// A start that lies ahead was written while the phone's calendar was wrong: the race begins now.
void SongRaceModel::LoadFromPreviousData() {
    if (!record_ || !record_->IsDataValid()) return;
    const DateTime now = DateTime::UtcNow();
    record_->EventStartTimeUTC = std::min(record_->EventStartTimeUTC, now);
    expiry_ = record_->EventStartTimeUTC + TimeSpan::FromSeconds(record_->EventDurationInSeconds);
    if (Calendar().Renew(now) == EventPhase::Running) return;
    record_->EventDurationInSeconds = 0;
    Save();
}

void SongRaceModel::EndSongRace() {
    if (!record_) return;
    Calendar().End(DateTime::UtcNow());
    record_->EventDurationInSeconds = 0;
    Save();
}

TimeSpan SongRaceModel::GetRemainingTime(DateTime now) {
    if (!record_ || expiry_.ticks == 0) return {};
    if (MendKeptDate(expiry_, now, TimeSpan::FromSeconds(record_->EventDurationInSeconds))) {
        record_->EventStartTimeUTC = now;
        Save();
    }
    return expiry_ - now;
}

TimeSpan SongRaceModel::GetRemainingCoolDownTime(DateTime now) {
    if (!record_) return {};
    const int rest = Singleton::FeatureConfig().SongRace.Config().CooldownDurationInSeconds;
    if (MendKeptDate(record_->NextActiveTimeUTC, now, TimeSpan::FromSeconds(rest))) Save();
    return record_->NextActiveTimeUTC - now;
}

TimeSpan SongRaceModel::GetRemainingFreeReviveTime() {
    if (!record_) return {};
    int minutes = record_->FreeReviveMinutes;
    if (minutes < 1) {  // an earlier version has saved the end alone
        for (const SongRaceRewardConfig& reward : RewardConfigs()) minutes = std::max(minutes, reward.ReviveReward);
    }
    const DateTime now = DateTime::UtcNow();
    if (MendKeptDate(record_->FreeReviveTimeUTC, now, TimeSpan::FromMinutes(minutes))) Save();
    return record_->FreeReviveTimeUTC - now;
}

void SongRaceModel::Dispose() {
    if (record_) Save();
    record_.reset();
}

// ---------------------------------------------------------------- stars and prize
void SongRaceModel::AddStars(int stars) {
    if (!record_) return;
    record_->AccumulatedStars += stars;
    Save();
}

// Until the faces are there, nobody knows of any less. Without coins a prize stays as the table has it.
SongRaceRewardConfig SongRaceModel::Payable(SongRaceRewardConfig reward) {
    if (GetTotalAvatarCount() > 0)
        reward.AvatarReward = std::min(reward.AvatarReward, static_cast<int>(LockedAvatars().size()));
    const int songs = static_cast<int>(LockedSongs(reward.SongReward).size());
    reward.CoinReward = CoinsForSongs::Worth(std::min(reward.SongReward, kMostSongs) - songs);
    if (reward.CoinReward > 0) reward.SongReward = songs;
    return reward;
}

void SongRaceModel::RewardSongRace() {
    if (!record_ || !manager_) return;
    const SongRaceRewardConfig reward = Payable(manager_->GetRewardConfigByStar(record_->AccumulatedStars));
    const bool hasWon = TheSongRace().EndRank <= SongRaceUtil::kLastWinner;
    const bool isPaid = PayOnce(
        record_->IsRewardClaimed,
        [&] {
            if (hasWon) Grant(reward);
        },
        [this] { Save(); });
    if (isPaid && hasWon && signalBus_) signalBus_->Fire(SongRaceReceiveRewardEvent{reward});
}

void SongRaceModel::Grant(const SongRaceRewardConfig& reward) {
    GrantAvatars(reward.AvatarReward);
    GrantSongs(reward.SongReward);
    if (reward.CoinReward > 0 && signalBus_) {
        TheSongRace().RewardedCoins = reward.CoinReward;
        CoinsForSongs::Pay(reward.CoinReward, "song_race", *signalBus_);
    }
    if (reward.ReviveReward < 1) return;
    record_->FreeReviveMinutes = reward.ReviveReward;
    record_->FreeReviveTimeUTC = DateTime::UtcNow() + TimeSpan::FromMinutes(reward.ReviveReward);
}

int SongRaceModel::GetTotalAvatarCount() { return AddressableAssetsDatabase::GetItemCount(ActiveAvatars()); }
engine::Task<int> SongRaceModel::CountAvatars() {
    return AddressableAssetsDatabase::GetItemCountAsync(ActiveAvatars());
}

void SongRaceModel::GrantAvatars(int amount) {
    std::vector<std::string> locked = LockedAvatars();
    if (amount < 1 || locked.empty()) return;
    engine::TheRandom().Shuffle(locked);
    locked.resize(std::min(locked.size(), static_cast<std::size_t>(amount)));
    for (const std::string& id : locked) PlayerDataService::Instance().GetPlayerData().AddUnlockAvatar(id);
    TheSongRace().RewardedAvatarList = std::move(locked);
}

void SongRaceModel::GrantSongs(int amount) {
    SongList locked = LockedSongs(amount);
    if (locked.empty()) return;
    PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    for (const SongPtr& song : locked) profile.SetUnlockMethod(song.get(), UNLOCK_METHOD::SONG_RACE, "song_race");
    TheSongRace().RewardedSongList = std::move(locked);
    MessageBus::Announce({MessageBusType::UnlockNewSong, {}});
}

}  // namespace game
