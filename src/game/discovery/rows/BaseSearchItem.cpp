#include "game/discovery/rows/BaseSearchItem.h"

#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {

using namespace engine;

void DressForSeason(const Entity& card) {
    if (Entity* snow = card.Find("XmasSnow")) snow->SetActive(ConfigManager::Instance().GameConfigsFrb().showXmasHat2);
}

}  // namespace game
