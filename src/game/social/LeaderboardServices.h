#pragma once

namespace game {

// What the rest of the game tells the leaderboards.
struct LeaderboardServices {
    // Stand-in: the boards themselves follow.
    static void StartLeaderboardSync() {}  // a song's record has improved
    static void RetryFailedLeaderboardSync() {}
    static void CheckForRankUpAfterGame(int /*starsEarned*/) {}  // may open the rank-up popup, some frames later
};

}  // namespace game
