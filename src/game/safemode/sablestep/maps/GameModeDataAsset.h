#pragma once
#include "engine/motion/timelines/TimelineAsset.h"

namespace game::sablestep {

struct GameModePlayerStats {
    int maxHealth = 10;
    float playerSpeed = 8;
    float immuneSpeed = 1;  // seconds after damage
    float healSpeed = 4;    // seconds from there until health is restored
    float swingDuration = 0.2f;
    engine::Color shadowBaseColor, shadowJumpColor;
    DESCRIBED(GameModePlayerStats, maxHealth, playerSpeed, immuneSpeed, healSpeed, swingDuration, shadowBaseColor,
              shadowJumpColor)
};

struct GameModeCombatStats {
    int mapDifficulty = 4;  // 4 easy, 5 normal, 6 hard
    engine::Color attackColor;
    int attackDamage = 2;   // for developers to see; what hurts is the damage of each attack's template
    float combatSpeed = 4;  // units a second
    int mapDifficultyModifier = 0;
    float multiApprentice = 0.6f, multiSuddenDeath = 1.4f, multiPhantoms = 1.2f;
    engine::Ref<engine::TimelineAsset> timelineAsset;
    DESCRIBED(GameModeCombatStats, mapDifficulty, attackColor, attackDamage, combatSpeed, mapDifficultyModifier,
              multiApprentice, multiSuddenDeath, multiPhantoms, timelineAsset)
};

// The settings of one fight at one difficulty.
class GameModeDataAsset final : public engine::Asset {
public:
    GameModePlayerStats playerStats;
    GameModeCombatStats combatStats;
    DESCRIBED(GameModeDataAsset, playerStats, combatStats)
};

}  // namespace game::sablestep
