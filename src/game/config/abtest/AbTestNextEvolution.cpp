#include "game/config/abtest/AbTestNextEvolution.h"

#include "engine/base/json/Json.h"
#include "game/config/abtest/AbtestController.h"

namespace game {

AbTestNextEvolution AbTestNextEvolution::Current() {
    AbTestNextEvolution test;
    const std::string data = AbtestController::Instance().GetDataOptionAb("AB_NEXT_EVOLUTION");
    return !data.empty() && engine::ReadJson(test, data).empty() ? test : AbTestNextEvolution();
}

}  // namespace game
