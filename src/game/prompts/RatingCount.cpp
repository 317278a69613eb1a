#include "game/prompts/RatingCount.h"

#include "engine/files/Preferences.h"

namespace game {

int RatingCount::Next() {
    constexpr const char* kCount = "accumulated_count";
    engine::Preferences& kept = engine::ThePreferences();
    kept.SetInt(kCount, kept.Int(kCount) + 1);
    kept.Save();
    return kept.Int(kCount);
}

}  // namespace game
