#pragma once
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

namespace game {

enum class TimeScope : int { Daily = 0, Weekly = 1, AllTime = 2 };
DESCRIBED_ENUM(TimeScope, Daily, Weekly, AllTime)

enum class LeaderboardSortCriteria : int {
    StarCount = 0,
    CrownCount = 1,
    HighestScore = 2,
    UniqueSongCount = 3,
    Level = 4
};

struct RankUpPopupData;

// The client of the leaderboards: five metrics, for the world or one country. All-time boards come from the server and
// are kept until the player's next submission; daily and weekly ones are built-in rivals with the player among them.
struct LeaderboardServices {
    struct CustomInfo {
        int level = 0, star = 0, crown = 0, score = 0, uniqueSongPlayed = 0;
        int Of(LeaderboardSortCriteria criteria) const;
        DESCRIBED(CustomInfo, level, star, crown, score, uniqueSongPlayed)
    };
    struct Entry {
        std::string firebaseId, name, avatar, region;
        CustomInfo customInfo;
        int rank = 0;  // from 1
        float rankPercentage = 0;
        DESCRIBED(Entry, firebaseId, name, avatar, region, customInfo, rank, rankPercentage)
    };
    using Items = std::vector<Entry>;
    struct Board {
        Items items = {};
        std::string error = {};  // empty when it went well
    };

    static constexpr const char* kGlobal = "global";  // the region that stands for the whole world

    static engine::Task<Board> GetLeaderboard(LeaderboardSortCriteria criteria, TimeScope scope, std::string region,
                                              bool isCurrentUser = false);
    static Entry OwnItem();  // from the profile, without a rank

    static void StartLeaderboardSync();  // sends the player's totals; called when a song's record has improved
    static void RetryFailedLeaderboardSync();
    static bool HasLeaderboardSubmissionFailed();

    static void CheckForRankUpAfterGame(int starsEarned);  // may open the rank-up popup, a moment later
    static bool IsRankUpPopupDue();                        // it comes once, from the second level on
    static void NoteRankUpShown();                         // when it opens: until then it may wait, or be dropped
    static int FindRankInLeaderboard(const Items& list, int stars);  // the place after all who have as many stars
    static std::optional<RankUpPopupData> ProcessRankUpData(Items list, int oldStars, int newStars);

    static std::string NameOf(TimeScope scope);  // in lower case: "alltime"
    static std::string GenerateLeaderboardKey(std::string_view bundleId, std::string_view scope,
                                              std::string_view metric);
};

struct RankUpPopupData {
    int NewRank = 0, OldRank = 0, TotalPlayersInLeaderboard = 0;
    LeaderboardServices::Items LeaderboardSlice;  // around the player's move, by rank
};

}  // namespace game
