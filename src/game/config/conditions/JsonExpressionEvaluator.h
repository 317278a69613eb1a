#pragma once
#include "engine/base/json/Json.h"

namespace game {

// Decides whether the player matches a condition from remote configuration:
//
//     {"$and": [{"$ge": {"$daydiff": 3}}, {"$not": {"$ab.AB_ONBOARDING": 1}}, {"song_start": 5}]}
//
// Of every object only the first property counts. What is no such condition throws. Unused in the game.
struct JsonExpressionEvaluator {
    static bool IsMatch(std::string_view json);
    // The player's option in a test ("$ab.NAME"), the days since the install ("$daydiff"), or how often an analytics
    // event was counted.
    static float GetValue(const std::string& name);
};

}  // namespace game
