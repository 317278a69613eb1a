#include "game/gameplay/engine/FreeRevives.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/abtest/AbtestController.h"
#include "game/player/inventory/Counter.h"

namespace game {

bool AreRevivesFree() {
    const AbtestController& tests = AbtestController::Instance();
    const auto pair = engine::Split(tests.GetDataOptionAb("AB_NO_AD_FREE_REVIVE_SONG_START"), ",");
    const std::string seconds = pair.size() == 2 ? pair[1] : tests.GetDataOptionAb("AB_FREE_REVIVE_SONG_START");
    return TheCounter().time_played < engine::ParseNumber<float>(engine::Trim(seconds)).value_or(0);
}

}  // namespace game
