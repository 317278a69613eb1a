/*
 * Decides whether currency displays have to go, and switches the listed entities off, by default
 * on the first frame.
 */
#include "game/rewards/shop/UseCurrencyWithConfig.h"

#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {

bool UseCurrencyWithConfig::IsRemoveCurrency() {
    // An option of 0 or above is enough by itself; a negative one leaves the answer to
    // removeAllCurrency.
    return AbtestController::Instance().GetOptionAb("AB_REMOVE_ALL_CURRENCY") >= 0 ||
           ConfigManager::Instance().GameConfigsFrb().defaultConfig.removeAllCurrency;
}

void UseCurrencyWithConfig::OnFirstFrame() {
    if (refreshOnStart) Refresh();
}

void UseCurrencyWithConfig::Refresh() const {
    if (IsRemoveCurrency()) SetActiveAllTargets(false);
}

void UseCurrencyWithConfig::SetActiveAllTargets(bool active) const {
    for (const auto& target : targets) {
        // Empty references in the list are passed over.
        if (target) target->SetActive(active);
    }
}

}  // namespace game
