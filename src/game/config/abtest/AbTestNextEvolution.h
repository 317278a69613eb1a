/*
 * Holds the feature switches and shard numbers that Current() puts together from the player's
 * tests. The defaults matter, because a test that yields no record contributes a default one:
 * every switch off and the numbers below.
 */
#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What the three tests AB_NEXT_EVOLUTION* switch on for this player.
struct AbTestNextEvolution {
    static AbTestNextEvolution Current();  // what the three tests say together

    bool isUsingMultiplier = false, isUsingMission = false, isUsingLeaderboard = false;
    bool isUsingResultScreen = false, isUsingReviveScreen = false, isUsingBooster = false;
    bool isUsingTournament = false, isUsingEmoticon = false, isUsingSpectator = false, isUsingCustomMatch = false;
    bool isUsingSongShard = false;
    std::vector<int> shardClaimPerRank{4, 3, 2, 1};
    // Current() takes shardClaim from the first test, while the other three numbers come from the
    // shard test.
    int shardClaim = 0, unlockShard = 0, dailyShard = 0, maxSongResult = 0;
    DESCRIBED(AbTestNextEvolution, isUsingMultiplier, isUsingMission, isUsingLeaderboard, isUsingResultScreen,
              isUsingReviveScreen, isUsingBooster, isUsingTournament, isUsingEmoticon, isUsingSpectator,
              isUsingCustomMatch, isUsingSongShard, shardClaimPerRank, shardClaim, unlockShard, dailyShard,
              maxSongResult)
};

}  // namespace game
