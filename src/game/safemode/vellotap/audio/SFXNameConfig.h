/*
 * Holds the keys under which sounds are looked up, as constants and as two functions that add a
 * number to a prefix. The lookup in SFXConfigSO compares exactly, so upper and lower case must
 * match the config.
 */
#pragma once
#include <string>

namespace game::vellotap {

// The keys of all sounds. Each clip is named like its key.
struct SFXNameConfig {
    struct Default {
        static constexpr const char* ONE_TWO_THREE = "One_Two_Three";
        static constexpr const char* DOUBLE_TAP = "Double_Tap";
        static constexpr const char* HIT_LONG_NOTE = "Hit_Long_Note";
        static constexpr const char* HOLD_LONG_NOTE = "hold_long_note";
        static constexpr const char* TAP_A = "Tap_A";
        static constexpr const char* TAP_B = "Tap_B";
        static constexpr const char* CLOSE_POPUP = "Close_Popup";
        static constexpr const char* DEMO_SONG_TAP = "Demo_Song_Tap";
        static constexpr const char* EMPTY_ATK = "Empty_Atk";
        static constexpr const char* FULL_COMBO = "Full_Combo";
        static constexpr const char* AWESOME = "Awesome";
        static constexpr const char* OPEN_POPUP = "Open_Popup";
        static constexpr const char* END_SONG = "End_Song";
        static constexpr const char* READY_GO = "ReadyGo";
    };
    static constexpr int kHits = 16;  // hitsound_0 to hitsound_15
    static constexpr int kHurts = 3;  // hurt_1 to hurt_3
    // The step is not checked here; PlaySfxHit wraps it at kHits. Hits count from 0, while hurts
    // count from 1.
    static std::string Hitsound(int step) { return "hitsound_" + std::to_string(step); }
    static std::string Hurt(int number) { return "hurt_" + std::to_string(number); }
};

}  // namespace game::vellotap
