/*
 * Reads the shop's A/B option once, on the first frame; option 0 keeps the usual layout.
 */
#include "game/songlists/commerce/HandleShopShowHideController.h"

#include "game/config/abtest/ABTestManager.h"

namespace game {

using namespace engine;

void HandleShopShowHideController::OnFirstFrame() {
    const bool isShop = ABTestManager::OptionABShop() != 0;
    groupShop->SetActive(isShop);
    groupCurrent->SetActive(!isShop);
}

}  // namespace game
