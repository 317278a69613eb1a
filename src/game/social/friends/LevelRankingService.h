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
    std::shared_ptr<GlobalRankingData> globalRankingData;  // the last page that the backend gave
    std::shared_ptr<SongRankingGlobal> globalLeaderboardWithMultiplier;
    std::vector<std::string> listFriendTester;  // ids that every query asks for besides the friends'

    void Initial();  // reads the file of friends; asks the backend when that is empty or too old
    bool IsInit() const { return playerMe.has_value(); }
    bool IsSyncFinish() const { return isSyncFinish; }
    bool IsFailSyncData() const { return isFailSyncData; }
    void LoadPlayerMe();
    void RenewFriends();  // asks the backend again when the friends are too old, or did not come
    void Forget();        // drops everything that belongs to the account, which has left the profile

    // Each ends with FinishSyncLevelRanking or FailSyncLevelRanking, and tells which. A failure keeps the friends.
    // When the account changes meanwhile, the answer is dropped and nothing is announced.
    engine::Task<bool> QueryLevelRankFriendsInParse(std::vector<std::string> friendIds);
    engine::Task<bool> RetryInitFriendData();  // asks the social network who they are, too; once at a time

    // When the new crowns put the player ahead of a friend, home announces that when it is loaded next.
    void AddorUpdateMeScore(const std::string& songKey, int crowns, int stars, int multipliedScore);
    int GetRankMeBySong(const std::string& songKey) const;  // 0 is the first place; -1 without a rank
    std::optional<InfoPlayerInSong> GetYouBeatPlayerBySong(const std::string& songKey) const;

    // The ranking of all players; null when neither the backend nor the last page can give it.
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

    std::optional<int> rankBefore_;  // among friends, before the first song since home was last loaded
    MessageSubscriptions messages_;
    engine::Task<bool> asked_;
    bool isSyncFinish = false, isFailSyncData = false;
    int update_ = 0;          // counts the updates of the rankings: a newer one ends an older one
    bool hasFailed_ = false;  // the last call has failed, so the next one must not share its answer
};

}  // namespace game
