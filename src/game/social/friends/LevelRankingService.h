#pragma once
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/social/friends/RankingRecords.h"

namespace game {

// Ranks the player among the friends of the social account, song by song, and asks the backend for its own rankings.
// Friends are kept in a file, so they show without a network. It starts when the player is signed in.
class LevelRankingService : public SingletonOf<LevelRankingService> {
public:
    static constexpr int MAX_PROCESS_PER_FRAME = 100;

    AllSongRanking infoAllSong;
    std::optional<OnePlayerRankingData> playerMe;
    std::shared_ptr<GlobalRankingData> globalRankingData;  // the last page that was accepted
    std::shared_ptr<SongRankingGlobal> globalLeaderboardWithMultiplier;
    std::vector<std::string> listFriendTester;  // are asked for with every query

    void Initial();  // from the file; asks the backend when that has nobody, or is too old
    bool IsInit() const { return playerMe.has_value(); }
    bool IsSyncFinish() const { return isSyncFinish; }
    bool IsFailSyncData() const { return isFailSyncData; }
    void LoadPlayerMe();
    void RenewFriends();  // when they are too old, or did not come
    void Forget();        // all that belongs to an account which the profile no longer has

    // Each ends with FinishSyncLevelRanking or FailSyncLevelRanking, and tells which. A failure keeps the friends.
    // When the account changes meanwhile, the answer is dropped and nothing is announced.
    engine::Task<bool> QueryLevelRankFriendsInParse(std::vector<std::string> friendIds);
    engine::Task<bool> RetryInitFriendData();  // asks the social network who they are, too; once at a time

    // A friend whom that leaves behind in the ranking by crowns is told of when home is next loaded.
    void AddorUpdateMeScore(const std::string& songKey, int crowns, int stars, int multipliedScore);
    int GetRankMeBySong(const std::string& songKey) const;  // from 0; or -1
    std::optional<InfoPlayerInSong> GetYouBeatPlayerBySong(const std::string& songKey) const;

    // Null when there is none to be had.
    engine::Task<std::shared_ptr<GlobalRankingData>> GetGlobalRankingData(bool refresh, int limit, int skipIndex);
    engine::Task<std::shared_ptr<SongRankingGlobal>> FetchGlobalLeaderboard(int songId, std::string contentId,
                                                                            int score, bool byCurMult = true,
                                                                            bool force = false);
    static void IdsAvailable(std::string pushUserId, std::string pushToken);

private:
    engine::Task<bool> AskWhoTheyAre();
    bool LoadLocalFromCache();
    void SaveToLocal();
    engine::Task<> UpdateNewRankingData();  // over several frames
    bool FailParseUpdate();

    engine::Task<> TellOfPassedFriend();

    std::optional<int> rankBefore_;  // the first song since home was last there
    MessageSubscriptions messages_;
    engine::Task<bool> asked_;
    bool isSyncFinish = false, isFailSyncData = false;
    int update_ = 0;          // numbers them: a newer one ends an older
    bool hasFailed_ = false;  // the last call: the next one is not to share its answer
};

}  // namespace game
