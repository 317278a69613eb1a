#include "game/liveops/milestones/MilestoneRewardModel.h"

#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/rewards/RewardSongs.h"

namespace game {

using engine::DateTime;
using engine::ThePreferences;
using engine::TimeSpan;

namespace {

struct MilestoneRewardSaveData {
    int CurrentProgress = 0;
    MilestoneStateMap MilestoneStates;
    std::optional<MilestoneRewardProgressType> ProgressType;  // what that progress counts
    int OtherProgress = 0;                                    // what was counted of the other kind
    DESCRIBED(MilestoneRewardSaveData, CurrentProgress, MilestoneStates, ProgressType, OtherProgress)
};

struct NetworkClock {
    TimeSpan _networkTimeOffset;  // of the run's own clock, which nobody can turn
    bool _hasNetworkTime = false;
};
engine::PerRun<NetworkClock> networkClock;

TimeSpan SinceStart() { return TimeSpan::FromSeconds(engine::TheClock().RealWithSleep()); }

// A date stored while the server's clock was ahead would hold back the daily reset, so it is corrected here.
std::int64_t StoredTicks(const char* key) {
    std::int64_t ticks = engine::ParseNumber<std::int64_t>(ThePreferences().Text(key, "0")).value_or(0);
    if (MendPastDate(ticks, MilestoneRewardModel::CurrentNetworkTime()))
        ThePreferences().SetText(key, std::to_string(ticks));
    return ticks;
}

// How many songs the ladder can give, of those that it holds. Until the catalogue is there, nobody knows of any less.
int SongsLeftFor(const MilestoneRewardRemoteConfig& config) {
    int songs = 0;
    for (const auto& milestone : config.Milestones) {
        for (const auto& reward : milestone.Rewards) {
            if (reward.Type == MilestoneRewardType::Song)
                songs = engine::SaturatingAdd(songs, std::max(reward.Amount, 0));
        }
    }
    const bool isKnown = songs > 0 && ConfigManager::Instance().configSongData();
    return isKnown ? static_cast<int>(RewardSongs::Givable(songs).size()) : songs;
}

}  // namespace

void MilestoneRewardModel::InitializeMilestones(const MilestoneLadder& milestones) {
    if (!MilestoneStates.empty()) return;
    for (const auto& milestone : milestones) MilestoneStates[milestone.Milestone] = MilestoneState::Lock;
}

bool MilestoneRewardModel::Load() {
    const std::string text = ThePreferences().Text(PREFS_DATA_KEY);
    MilestoneRewardSaveData data;
    if (text.empty() || !engine::ReadJson(data, text).empty()) return false;
    CurrentProgress = std::max(data.CurrentProgress, 0);
    _otherProgress = std::max(data.OtherProgress, 0);
    // Seconds are no songs: each kind has a count of its own.
    if (data.ProgressType.value_or(ProgressType) != ProgressType) std::swap(CurrentProgress, _otherProgress);
    MilestoneStates = std::move(data.MilestoneStates);
    return true;
}

void MilestoneRewardModel::Save() const {
    ThePreferences().SetText(PREFS_DATA_KEY, engine::WriteJson(MilestoneRewardSaveData{CurrentProgress, MilestoneStates,
                                                                                       ProgressType, _otherProgress}));
    ThePreferences().Save();
}

bool MilestoneRewardModel::NeedsDailyReset() const {
    return StoredTicks(PREFS_RESET_KEY) < GetCurrentResetBoundary().ticks;
}

void MilestoneRewardModel::Reset() {
    CurrentProgress = _otherProgress = 0;
    for (auto& [id, state] : MilestoneStates) state = MilestoneState::Lock;
    SaveResetTimestamp();
    Save();
}

void MilestoneRewardModel::SaveResetTimestamp() const {
    ThePreferences().SetText(PREFS_RESET_KEY, std::to_string(CurrentNetworkTime().ticks));
    ThePreferences().Save();
}

DateTime MilestoneRewardModel::GetNextResetTimeUtc() {
    const DateTime now = CurrentNetworkTime(), noon = now.Date() + TimeSpan::FromHours(12);
    return now < noon ? noon : noon + TimeSpan::FromDays(1);
}
DateTime MilestoneRewardModel::GetCurrentResetBoundary() { return GetNextResetTimeUtc() - TimeSpan::FromDays(1); }

// A lantern that is lit stays so until its day ends, also when the settings ask for more.
std::vector<int> MilestoneRewardModel::UpdateMilestoneStates(const MilestoneLadder& milestones, int progress) {
    std::vector<int> unlocked;
    for (const auto& milestone : milestones) {
        MilestoneState& state = MilestoneStates[milestone.Milestone];
        if (state != MilestoneState::Lock || progress < milestone.Required) continue;
        state = MilestoneState::CanClaim;
        unlocked.push_back(milestone.Milestone);
    }
    return unlocked;
}

int MilestoneRewardModel::GetSessionId() const {
    const std::int64_t boundary = GetCurrentResetBoundary().ticks, last = StoredTicks(PREFS_LAST_PLAY_DATE_KEY);
    const int count = ThePreferences().Int(PREFS_PLAY_COUNT_KEY);
    if (last != 0 && boundary <= last) return count;
    const int next = last == 0 ? 0 : count + 1;
    ThePreferences().SetText(PREFS_LAST_PLAY_DATE_KEY, std::to_string(boundary));
    ThePreferences().SetInt(PREFS_PLAY_COUNT_KEY, next);
    ThePreferences().Save();
    return next;
}

// ---------------------------------------------------------------- the ladder
int MilestoneRewardModel::GetMaxRequired(const MilestoneLadder& milestones) {
    const auto highest = std::ranges::max_element(milestones, {}, &MilestoneRewardMilestoneConfig::Required);
    return highest == milestones.end() ? 0 : highest->Required;
}

int MilestoneRewardModel::GetNextMilestoneRequired(const MilestoneLadder& milestones) const {
    const auto next = std::ranges::find_if(milestones, [this](const MilestoneRewardMilestoneConfig& milestone) {
        const auto state = MilestoneStates.find(milestone.Milestone);
        return state != MilestoneStates.end() && state->second == MilestoneState::Lock;
    });
    return next == milestones.end() ? GetMaxRequired(milestones) : next->Required;
}

MilestoneRewardBannerState MilestoneRewardModel::CalculateBannerState(const MilestoneStateMap& states) {
    using enum MilestoneRewardBannerState;
    const auto is = [](MilestoneState wanted) {
        return [wanted](const auto& entry) { return entry.second == wanted; };
    };
    if (std::ranges::all_of(states, is(MilestoneState::Claimed))) return AllRewardsCleared;
    return std::ranges::any_of(states, is(MilestoneState::CanClaim)) ? RewardAvailable : NextReward;
}

MilestoneStateMap MilestoneRewardModel::StatesOf(const MilestoneLadder& milestones) const {
    MilestoneStateMap states = MilestoneStates;
    std::erase_if(states, [&](const auto& entry) {
        return std::ranges::count(milestones, entry.first, &MilestoneRewardMilestoneConfig::Milestone) == 0;
    });
    return states;
}

// Nobody is promised coins while the game has no currency, nor more songs than are locked. What was claimed stays.
MilestoneLadder MilestoneRewardModel::LadderOf(const MilestoneRewardRemoteConfig& config,
                                               const MilestoneStateMap& states) {
    const bool hasCoins = Singleton::FeatureConfig().CurrencyConfig.IsEnabled();
    int songsLeft = SongsLeftFor(config);
    MilestoneLadder ladder;
    std::set<int> known;
    for (MilestoneRewardMilestoneConfig milestone : config.Milestones) {
        if (!known.insert(milestone.Milestone).second) continue;
        const auto state = states.find(milestone.Milestone);
        const bool isClaimed = state != states.end() && state->second == MilestoneState::Claimed;
        const auto promised = std::exchange(milestone.Rewards, {});
        for (MilestoneRewardItemConfig reward : promised) {
            if (reward.Type == MilestoneRewardType::Currency && !hasCoins) continue;
            if (reward.Type == MilestoneRewardType::Song && reward.Amount > 0) {
                if (songsLeft == 0) continue;
                if (!isClaimed) {
                    reward.Amount = std::min(reward.Amount, songsLeft);
                    songsLeft -= reward.Amount;
                }
            }
            milestone.Rewards.push_back(reward);
        }
        if (promised.empty() || !milestone.Rewards.empty() || isClaimed) ladder.push_back(std::move(milestone));
    }
    return ladder;
}

// ---------------------------------------------------------------- its clock
DateTime MilestoneRewardModel::CurrentNetworkTime() {
    if (!networkClock->_hasNetworkTime) return DateTime::UtcNow();
    return {(networkClock->_networkTimeOffset + SinceStart()).ticks, engine::DateKind::Utc};
}
void MilestoneRewardModel::SetNetworkTime(DateTime now) { *networkClock = {TimeSpan{now.ticks} - SinceStart(), true}; }

}  // namespace game
