#pragma once
#include "engine/host/ScriptCommands.h"
#include "game/player/PlayerDataService.h"

namespace game {

// Puts the player into the A/B test of the score multiplier, with that multiplier; 0 switches it off.
inline void UseMultiplier(int multiplier) {
    engine::FindScriptCommand("abtest")(
        std::vector<std::string>{"AB_NEXT_EVOLUTION", "0", multiplier > 0 ? R"({"isUsingMultiplier":true})" : "{}"});
    PlayerDataService::Instance().GetPlayerData().multiplier = multiplier;
}

}  // namespace game
