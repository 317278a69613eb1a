#pragma once
#include "engine/base/Prelude.h"

namespace game {

// What a player has gathered in all.
struct UserCollectGrownModel {
    std::string fbId, userName;
    int totalGrown = 0, totalStar = 0;
};

// Ranks players: crowns first, then stars. Unused in the game.
struct UserCollectComparer {
    static std::int64_t SumOf(const UserCollectGrownModel& user) {
        constexpr std::int64_t kStarsInACrown = 10'000;
        return user.totalStar + kStarsInACrown * user.totalGrown;
    }
    // -1 when `x` comes before `y`, and 0 when they are equal.
    static int Compare(const UserCollectGrownModel& x, const UserCollectGrownModel& y) {
        return SumOf(x) > SumOf(y) ? -1 : SumOf(x) < SumOf(y);
    }
};

}  // namespace game
