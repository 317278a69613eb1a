/*
 * Each time it is enabled, adds up two stored counters, the battle one only if online challenges
 * are on, and shows the badge from 1 upwards.
 */
#include "game/home/widgets/badges/InboxController.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {

void InboxController::OnEnabled() {
    const bool hasBattles = ConfigManager::Instance().GameConfigsFrb().onlineChallenge;
    // An absent key counts as 1.
    const int count = engine::ThePreferences().Int("ChallengeWeeklyReward", 1) +
                      (hasBattles ? engine::ThePreferences().Int("BattleMode", 1) : 0);
    notification->SetActive(count >= 1);
    lblCountNotifi->SetNumber(count);
}

}  // namespace game
