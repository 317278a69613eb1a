#pragma once

namespace game {

struct LeaderboardServices {
    static void StartLeaderboardSync() {}  // no leaderboard is joined yet
};

}  // namespace game
