/*
 * Merges the records of three tests into one. The first test's record is the base, the second can
 * only add some of its flags, and the shard test supplies the shard values.
 */
#include "game/config/abtest/AbTestNextEvolution.h"

#include "game/config/abtest/ABConfigLoader.h"

namespace game {

AbTestNextEvolution AbTestNextEvolution::Current() {
    const auto of = [](const char* test) {
        return OptionOf<AbTestNextEvolution>(test).value_or(AbTestNextEvolution());
    };
    AbTestNextEvolution all = of("AB_NEXT_EVOLUTION");
    const AbTestNextEvolution second = of("AB_NEXT_EVOLUTION_2"), shards = of("AB_NEXT_EVOLUTION_SONGSHARD_REVAMP");
    // These three are fixed here, whatever the tests' data says.
    all.isUsingMission = all.isUsingTournament = false;
    all.isUsingBooster = true;
    all.isUsingMultiplier |= second.isUsingMultiplier;
    all.isUsingLeaderboard |= second.isUsingLeaderboard;
    all.isUsingResultScreen |= second.isUsingResultScreen;
    all.isUsingReviveScreen |= second.isUsingReviveScreen;
    // Assigned, not merged: for a player without a shard record the defaults replace whatever the
    // first test said about these fields.
    all.isUsingSongShard = shards.isUsingSongShard;
    all.shardClaimPerRank = shards.shardClaimPerRank;
    all.unlockShard = shards.unlockShard;
    all.dailyShard = shards.dailyShard;
    all.maxSongResult = shards.maxSongResult;
    return all;
}

}  // namespace game
