#pragma once
#include "engine/base/types/Type.h"

namespace game {

// A row of the opponents' table: who has so many stars holds this rank among so many rivals.
struct SongRaceFakeConfig {
    int StartNumber = 0, EndNumber = 0;  // of the stars, both included
    std::string UserStartRange;          // as the table writes them: 3-5
    int UserRanking = 0;
    int FakeAhead = 0, FakeNeutral = 0, FakeBehind = 0;

    void Init();  // reads the range
    DESCRIBED(SongRaceFakeConfig, StartNumber, EndNumber, UserStartRange, UserRanking, FakeAhead, FakeNeutral,
              FakeBehind)
};

// A row of the table of prizes. All zero: nothing.
struct SongRaceRewardConfig {
    int UserRank = 0;
    int SongReward = 0, AvatarReward = 0;
    int ReviveReward = 0;  // minutes
    int CoinReward = 0;    // in place of songs; no column of the table
    DESCRIBED(SongRaceRewardConfig, UserRank, SongReward, AvatarReward, ReviveReward)
};

using SongRaceFakeConfigList = std::vector<SongRaceFakeConfig>;
using SongRaceRewardConfigList = std::vector<SongRaceRewardConfig>;

// Both tables are tab-separated and come from a server. Nothing, with the reason in `fault`, for one that lacks a
// column or a cell, has words for numbers, or no row at all: the race then keeps the table it has.
std::optional<SongRaceFakeConfigList> ReadFakeRaceTable(std::string_view tsv, std::string& fault);
std::optional<SongRaceRewardConfigList> ReadRaceRewardTable(std::string_view tsv, std::string& fault);

// The first row that has the stars. Beyond the table the player leads; without one there is no rank.
SongRaceFakeConfig RowOfStars(const SongRaceFakeConfigList& table, int stars);
SongRaceRewardConfig RewardOfRank(const SongRaceRewardConfigList& table, int rank);

// How far the rivals are away from the player. None of them reaches the goal.
struct FakeUserStarRule {
    static constexpr std::pair FakeAheadStars{2, 4}, FakeBehindStars{2, 4};

    static int GetFakeAheadStar(int playerStars, int goal);
    static int GetNeutralStar(int playerStars, int goal);
    static int GetFakeBehindStar(int playerStars);
};

}  // namespace game
