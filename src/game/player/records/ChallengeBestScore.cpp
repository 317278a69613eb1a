#include "game/player/records/ChallengeBestScore.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"

namespace game {

ChallengeBestScore ChallengeBestScore::Kept(const char* preference) {
    ChallengeBestScore best;
    const std::string kept = engine::ThePreferences().Text(preference);
    if (!kept.empty()) engine::ReadJson(best, kept);
    return best;
}

}  // namespace game
