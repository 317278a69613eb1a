#include "game/player/run/MultiplierSystem.h"

#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ItemInventory.h"

namespace game {

bool MultiplierSystem::IsUsingMultiplier() const { return AbTestNextEvolution::Current().isUsingMultiplier; }

int MultiplierSystem::MaxCap() const {
    constexpr int kUsualCap = 20;
    const int cap = ConfigManager::Instance().GameConfigsFrb().maxMultiplier;
    return cap != 0 ? cap : kUsualCap;
}

int MultiplierSystem::CurrentMultiplier() const {
    if (!IsUsingMultiplier()) return 1;
    PlayerDataService& player = PlayerDataService::Instance();
    int& stored = player.GetPlayerData().multiplier;
    if (stored == 0) {
        stored = 1;
        player.ForceSave(true);
    }
    return std::min(stored, MaxCap());
}

int MultiplierSystem::TotalMultiplier() const {
    if (!IsUsingMultiplier() || GlobalService::Instance().CurrentSongPlayType == "battle_mode") return 1;
    const bool hasBooster = PlayerDataService::Instance().GetPlayerData().Inventory().infMultiplier > 0;
    return CurrentMultiplier() + BoostedMultiplier + hasBooster;
}

void MultiplierSystem::IncreaseMultiplier() const {
    int& stored = PlayerDataService::Instance().GetPlayerData().multiplier;
    stored = std::min(MaxCap(), stored + 1);
}

}  // namespace game
