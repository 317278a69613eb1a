#pragma once
// The records of the friends' results and of the backend's rankings.
#include "engine/base/OrderedMap.h"
#include "game/player/records/PlayerSongModel.h"

namespace game {

struct SmallRankPlayerSongModel {
    std::string Key;
    SmallPlayerSongModel Value;
    DESCRIBED(SmallRankPlayerSongModel, Key, Value)
};

struct OnePlayerRankingData {
    using Results = engine::OrderedMap<std::string, SmallPlayerSongModel>;  // by song

    std::string id, name;
    int level = 0, totalStar = 0, totalCrown = 0, multiplier = 0, isVip = 0;
    std::string country;
    std::optional<std::vector<SmallRankPlayerSongModel>> rank;  // what older versions sent in place of new_rank
    std::optional<Results> new_rank;

    Results RankDict() const;
    DESCRIBED(OnePlayerRankingData, id, name, level, totalStar, totalCrown, multiplier, isVip, country, rank, new_rank)
};

struct InfoPlayerInSong {
    std::string player_id, player_name;
    int score = 0, scoreMult = 0, star = 0, crown = 0, multiplier = 0, level = 0, isVip = 0;
    std::string country = {};

    static InfoPlayerInSong Of(const OnePlayerRankingData& player, const SmallPlayerSongModel& result);
    DESCRIBED(InfoPlayerInSong, player_id, player_name, star, crown, score, scoreMult, multiplier, level, isVip,
              country)
};

// The ranking of one song. Ranks count from 0; -1 is none.
struct InfoInASong {
    int rankMe = -1, rankMeOld = -1;
    std::vector<InfoPlayerInSong> listPlayer;

    void AddOrUpdatePlayer(const InfoPlayerInSong& entry);
    bool AddorUpdateMeScore(const InfoPlayerInSong& me);  // true when the score, the stars or the crowns are new
    void Sort();                                          // by score, then crowns, stars and name, the highest first
    void UpdateRankMe(const std::string& id);
};

// The friends' results, and the rankings of the songs, which are made from them. Only the friends are saved.
struct AllSongRanking {
    std::int64_t lastUpdate = 0;
    engine::OrderedMap<std::string, OnePlayerRankingData> dicFriend;
    std::map<std::string, InfoInASong> DicSong;

    std::vector<InfoPlayerInSong> GetListPlayerBySongId(const std::string& songKey);
    std::vector<InfoPlayerInSong> GetListPlayerBySongIdWithCurMult(const std::string& songKey);
    std::vector<OnePlayerRankingData> GetAllFriendByList() const;
    // With the player among them, sorted by crowns, level and stars.
    std::vector<OnePlayerRankingData> GetDescFriendList() const;
    int GetMeRankInFriendLeaderBoard() const;  // 1 is the first place; -1 without a rank
    std::optional<OnePlayerRankingData> GetFriendInIndexRank(int position) const;
    DESCRIBED(AllSongRanking, lastUpdate, dicFriend)
};

// --- answers of the backend

struct CloudFriendDataResult {
    int result_code = 0;
    std::optional<engine::OrderedMap<std::string, OnePlayerRankingData>> data;
    DESCRIBED(CloudFriendDataResult, result_code, data)
};

struct GlobalRankingPlayer {
    int level = 0, total_crown = 0, isVip = 0;
    std::int64_t total_ranking = 0, total_star = 0;
    std::string user_id, user_name, country;
    DESCRIBED(GlobalRankingPlayer, level, total_ranking, total_crown, total_star, user_id, user_name, country, isVip)
};

struct GlobalRankingData {
    std::vector<GlobalRankingPlayer> data;
    std::string extra;
    int index_me = 0, result_code = 0;
    std::int64_t server_time = 0;
    DESCRIBED(GlobalRankingData, data, extra, index_me, result_code, server_time)
};

struct UserGlobalBySong {
    std::string facebook_id, facebook_name, country;
    int level = 0, score = 0, rank = 0, isVip = 0, multiplier = 0;
    DESCRIBED(UserGlobalBySong, facebook_id, facebook_name, level, score, rank, isVip, multiplier, country)
};

struct SongRankingGlobal {
    int result_code = 0, index_me = -1;
    std::vector<UserGlobalBySong> data;
    DESCRIBED(SongRankingGlobal, result_code, index_me, data)
};

}  // namespace game
