#include "game/gameplay/engine/FreeReviveTime.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/abtest/AbtestController.h"

namespace game {

float FreeReviveTime() {
    const AbtestController& tests = AbtestController::Instance();
    const auto pair = engine::Split(tests.GetDataOptionAb("AB_NO_AD_FREE_REVIVE_SONG_START"), ",");
    const std::string seconds = pair.size() == 2 ? pair[1] : tests.GetDataOptionAb("AB_FREE_REVIVE_SONG_START");
    return engine::ParseNumber<float>(engine::Trim(seconds)).value_or(0);
}

}  // namespace game
