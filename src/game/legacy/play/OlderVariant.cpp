/*
 * Fills in the numbers that tell the two variants apart and works out what going on costs. The
 * earlier variant takes its prices and score parts from the game's own configuration, the later
 * one from the remote configuration. What Chosen does not name keeps the default of the struct.
 */
#include "game/legacy/play/OlderVariant.h"

#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {

OlderVariant OlderVariant::Chosen() {
    const GameConfigModel& game = ConfigManager::Instance().GameConfigs();
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    if (game.useBackupGamePlay) {
        return {.meetsFinger = false,
                .tilesAhead = 6,
                .mostRecycled = std::numeric_limits<std::size_t>::max(),
                .pointsForGood = game.SCORE_GOOD,
                .pointsForBad = game.SCORE_BAD,
                .valueContinue = game.valueContinue,
                .firstPrice = game.startingPriceToContinue,
                .isPricePower = true,
                .beforeTurn = 0.1,
                .afterTurn = 2.5,
                .smooth = ABSmoothnessManager::GetCurrOptionSmoothness()};
    }
    // With this option a good or bad tap earns as much as a perfect one.
    const bool isAllPerfect = ABTestManager::GetABGamePlaySmooth() == 3;
    return {.pointsForGood = isAllPerfect ? game.SCORE_PERFECT : game.SCORE_GREAT,
            .pointsForBad = isAllPerfect ? game.SCORE_PERFECT : game.SCORE_BAD,
            .valueContinue = remote.valueContinue,
            .firstPrice = remote.startingPriceToContinue};
}

// Takes the number of continues already used. With firstPrice 5 and numContinue 2, times is 3: 125
// as a power, 15 as a multiple.
int OlderVariant::PriceAfter(int numContinue) const {
    const int times = numContinue + 1;
    return isPricePower ? static_cast<int>(std::pow(firstPrice, times)) : firstPrice * times;
}

}  // namespace game
