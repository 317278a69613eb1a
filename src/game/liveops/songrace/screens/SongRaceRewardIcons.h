#pragma once
#include "game/liveops/songrace/SongRaceTables.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// One prize as it is shown.
struct SongRacePrize {
    engine::Ref<engine::Sprite> icon;
    std::string amount, name;
};

// What stands for each kind of prize.
struct SongRaceRewardIcons {
    engine::Ref<engine::Sprite> song, coins, avatar, revive;

    // Songs first, or what stands for them.
    std::vector<SongRacePrize> PrizesOf(const SongRaceRewardConfig& config) const;
    DESCRIBED(SongRaceRewardIcons, song, coins, avatar, revive)
};

}  // namespace game
