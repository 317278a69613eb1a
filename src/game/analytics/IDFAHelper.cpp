/*
 * Stores the current UTC time in whole seconds as the user's creation date, replacing any earlier
 * one, and saves at once.
 */
#include "game/analytics/IDFAHelper.h"

#include "engine/base/DateTime.h"
#include "engine/files/Preferences.h"

namespace game {

void SegmentationForIRS::SetUserCreationDate() {
    const auto seconds = static_cast<std::int64_t>(engine::DateTime::UtcNow().UnixSeconds());
    engine::ThePreferences().SetText("userCreationDate", std::to_string(seconds));
    engine::ThePreferences().Save();
}

}  // namespace game
