/*
 * Holds the sound switch as one number in the preferences, where a missing entry reads as 1, so
 * sound is on until it is switched off.
 */
#pragma once
#include "engine/files/Preferences.h"

namespace game {

// The sound switch of the mini-games.
struct PreferencesController {
    static constexpr std::string_view SOUND_ON_KEY = "sound on";

    static int GetSoundOn() { return engine::ThePreferences().Int(SOUND_ON_KEY, 1); }
    static void SetSoundOn(int on) { engine::ThePreferences().SetInt(SOUND_ON_KEY, on); }
    // Only 0 counts as off: a stored 5 switches to 0, and 0 to 1.
    static void SwitchSoundOn() { SetSoundOn(GetSoundOn() == 0 ? 1 : 0); }
    static void ResetAllPreferences() { engine::ThePreferences().DeleteAll(); }
};

}  // namespace game
