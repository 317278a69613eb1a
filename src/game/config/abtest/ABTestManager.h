#pragma once
#include "engine/base/types/Type.h"

namespace game {

struct ABPerfectLineOptimization {
    int numSongsToOnboardingAP = 3;
    bool alwaysShowOnboardingSetting = true;
    DESCRIBED(ABPerfectLineOptimization, numSongsToOnboardingAP, alwaysShowOnboardingSetting)
};

// A/B tests whose data is a record.
struct ABTestManager {
    static bool IsABPerfectLineOptimization();
    static ABPerfectLineOptimization abPerfectLineOptimization();
};

}  // namespace game
