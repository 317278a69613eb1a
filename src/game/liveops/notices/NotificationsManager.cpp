/*
 * Keeps a count for each notification type and tells listeners when one is set. CheckNotifi works
 * a count out from its source and hands it to SetNotifi, which announces the type, stores the
 * count and then announces the total of its group. Group totals are summed on demand from the
 * stored counts.
 */
#include "game/liveops/notices/NotificationsManager.h"

#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

int LevelRewardsToClaim() {
    const auto& rewards = ConfigManager::Instance().config_level_reward;
    return rewards ? rewards->GetTotalRewardUnlocked(PlayerDataService::Instance().GetPlayerData().level) : 0;
}

}  // namespace

using enum NotificationType;

// The reset runs before the reward is read, so the answer is for the state after it. No reward
// record counts as open.
bool NotificationsManager::IsDailyRewardOpen() {
    PlayerDataService::Instance().ResetDailyRewardState();
    const auto& reward = PlayerDataService::Instance().GetPlayerData().dailyRewardNormal;
    return !reward || !reward->claimed;
}

// Groups go by the enumerator's own name, so renaming one can move it to another group. With
// G2_dailyReward at 1 and G2_onlineMode at 1, SOCIAL gives 2.
int NotificationsManager::TotalOf(NotificationType group) const {
    int total = 0;
    for (const auto& [type, count] : DataNotifi) {
        if (engine::KeyToText(type).starts_with(group == SONG_LIST ? "G1" : "G2")) total += count;
    }
    return total;
}

int NotificationsManager::CountNotifi(NotificationType type) const {
    if (const auto stored = DataNotifi.find(type); stored != DataNotifi.end()) return stored->second;
    return type == SONG_LIST || type == SOCIAL ? TotalOf(type) : 0;
}

void NotificationsManager::SetNotifi(NotificationType type, int count) {
    NotifiChange(type, count);
    DataNotifi[type] = count;
    const NotificationType group = engine::KeyToText(type).starts_with("G1") ? SONG_LIST : SOCIAL;
    // Sent after the count is stored, as TotalOf reads the map.
    NotifiChange(group, TotalOf(group));
}

void NotificationsManager::CheckNotifi(NotificationType type) {
    // A key that was never written counts as 1, so the notice waits until a 0 is stored.
    const auto isPending = [](const char* key) { return engine::ThePreferences().Int(key, 1) > 0; };
    switch (type) {
        case G2_dailyReward: return SetNotifi(type, IsDailyRewardOpen());
        case G1_levelUpReward: return SetNotifi(type, LevelRewardsToClaim());
        case G2_onlineMode: return SetNotifi(type, isPending(GameConst::PLAY_ONLINE_MODE));
        case G2_leaderBoard: return SetNotifi(type, isPending(GameConst::VIEW_LEADERBOARD));
        default: break;
    }
}

}  // namespace game
