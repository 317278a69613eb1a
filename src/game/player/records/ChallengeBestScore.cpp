/*
 * Keeps the challenge scores as JSON text under a preference key, reading the whole record and
 * writing it back for each change.
 */
#include "game/player/records/ChallengeBestScore.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"

namespace game {

ChallengeBestScore ChallengeBestScore::Kept(const char* preference) {
    ChallengeBestScore best;
    const std::string kept = engine::ThePreferences().Text(preference);
    // With nothing kept, the scores stay at 0.
    if (!kept.empty()) engine::ReadJson(best, kept);
    return best;
}
void ChallengeBestScore::Keep(const char* preference) const {
    engine::ThePreferences().SetText(preference, engine::WriteJson(*this));
    engine::ThePreferences().Save();
}
void ChallengeBestScore::EnterMine(GAME_PLAY_MODE mode, int score) {
    ChallengeBestScore best = Kept(kMine);
    // Leaves the preferences untouched unless the score beats the kept one.
    if (!best.IsNewBestScore(mode, score)) return;
    best.SetScoreByType(mode, score);
    best.Keep(kMine);
}

}  // namespace game
