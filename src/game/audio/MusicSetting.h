#pragma once
#include "engine/files/Preferences.h"

namespace game {

// Whether the player wants music. Short sounds are always heard.
inline bool WantsMusic() { return engine::ThePreferences().Bool("soundbackground", true); }

}  // namespace game
