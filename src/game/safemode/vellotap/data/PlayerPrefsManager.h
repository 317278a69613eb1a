#pragma once
#include "engine/files/Preferences.h"

namespace game::vellotap {

// The preferences, with flags as 1 and 0. Unused in the game.
struct PlayerPrefsManager {
    using Key = const std::string&;
    static void SetInt(Key key, int value) { engine::ThePreferences().SetInt(key, value); }
    static int GetInt(Key key, int fallback = 0) { return engine::ThePreferences().Int(key, fallback); }
    static void SetFloat(Key key, float value) { engine::ThePreferences().SetFloat(key, value); }
    static float GetFloat(Key key, float fallback = 0) { return engine::ThePreferences().Float(key, fallback); }
    static void SetString(Key key, std::string value) { engine::ThePreferences().SetText(key, std::move(value)); }
    static std::string GetString(Key key, std::string fallback = {}) {
        return engine::ThePreferences().Text(key, std::move(fallback));
    }
    static void SetBool(Key key, bool value) { SetInt(key, value ? 1 : 0); }
    static bool GetBool(Key key, bool fallback = false) { return GetInt(key, fallback ? 1 : 0) == 1; }
    static void DeleteKey(Key key) { engine::ThePreferences().Delete(key); }
    static void DeleteAll() { engine::ThePreferences().DeleteAll(); }
    static void Save() { engine::ThePreferences().Save(); }
};

}  // namespace game::vellotap
