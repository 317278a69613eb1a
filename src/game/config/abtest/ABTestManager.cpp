#include "game/config/abtest/ABTestManager.h"

#include "engine/base/json/Json.h"
#include "game/config/abtest/AbtestController.h"

namespace game {

constexpr const char* kPerfectLine = "AB_PERFECT_LINE_OPTIMIZATION2";

bool ABTestManager::IsABPerfectLineOptimization() {
    return AbtestController::Instance().GetOptionAb(kPerfectLine) >= 0;
}

ABPerfectLineOptimization ABTestManager::abPerfectLineOptimization() {
    ABPerfectLineOptimization settings;
    const std::string data = AbtestController::Instance().GetDataOptionAb(kPerfectLine);
    return data.empty() || engine::ReadJson(settings, data).empty() ? settings : ABPerfectLineOptimization();
}

}  // namespace game
