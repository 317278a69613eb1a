#pragma once
#include "engine/time/Routine.h"

namespace game {

// What the features have to start while the game boots: one table, in BootServices.cpp.
struct BootServices {
    enum class Stage : std::uint8_t {
        First,       // the message bus runs; configuration is still the built-in or the stored one
        Configured,  // remote configuration and the country are there, or were waited for long enough
        TestsDrawn,  // the player's A/B tests are known
        Profile,     // songs, tables and the game's scope are there; the profile is, after its own line
        Last,        // analytics runs; a frame passes after every line
        Entered,     // the first screen has been asked for
    };
    // Only a failure of what the game cannot do without is thrown; others are logged.
    static void Start(Stage stage);
    static engine::Routine StartOverFrames(Stage stage);
};

}  // namespace game
