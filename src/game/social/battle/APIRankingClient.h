#pragma once
// The client of the battle mode's ranking server, and what that answers. Unused in the game.
#include "engine/base/json/Json.h"
#include "engine/web/WebRequest.h"

namespace game {

enum class RankingResultCode : int {
    NetworkError = -102,
    ClientError = -101,
    AccessDenied = -4,
    Request_Error = -3,
    UserNotFound = -2,
    Error = -1,
    NewUser = 0,
    Ok = 1,
    ServerReward = 2,
    StartNewSeason = 3,
    NeedUpdateProfile = 4,
    SeasonCreating = 5
};
enum class ResultCodeTour : int {
    TournamentNotFound = -5,
    AccessDenied = -4,
    Request_Error = -3,
    UserNotFound = -2,
    Error = -1,
    NewUser = 0,
    Ok = 1,
    RewardClaimed = 2,
    NotYetClaim = 3
};

namespace battle_ranking {

struct UserRankingModel {
    std::string facebook_id, facebook_name, country, avatarType, avatarFrameType, subFrameType;
    int level = 0, battle_points = 0, total_battle = 0, total_win = 0;
    DESCRIBED(UserRankingModel, facebook_id, facebook_name, country, level, battle_points, total_battle, total_win,
              avatarType, avatarFrameType, subFrameType)
};

struct SeasonReward {
    int rank = 0, diamond = 0, coin = 0;
    std::string rank_frame;
    std::vector<std::string> avatar;
    std::vector<int> songs;
    DESCRIBED(SeasonReward, rank, rank_frame, avatar, diamond, coin, songs)
};

struct SeasonRanking {
    int season = 0, total_players = 0, duration = 0;
    std::string detail, status;
    std::int64_t time_start = 0, time_end = 0;
    std::vector<SeasonReward> season_rewards;
    DESCRIBED(SeasonRanking, season, detail, status, total_players, time_start, time_end, duration, season_rewards)
};

struct ResultData {
    int result_code = static_cast<int>(RankingResultCode::Request_Error);
    std::string detail, rawdata;
    DESCRIBED(ResultData, result_code, detail, rawdata)
};

struct ResultDataTop100 : ResultData {
    std::vector<UserRankingModel> data;
    DESCRIBED(ResultDataTop100, data)
};

struct ResultDataSession : ResultData {
    SeasonRanking data;
    int time_left = 0;
    DESCRIBED(ResultDataSession, data, time_left)
};

struct ResultDataUserSeason : ResultData {
    int final_rank = 0, season = 0, current_season = 0;
    SeasonReward data;
    DESCRIBED(ResultDataUserSeason, final_rank, season, current_season, data)
};

struct ResultDataIndexMe : ResultData {
    int rank_me = 0, battle_points = 0;
    DESCRIBED(ResultDataIndexMe, rank_me, battle_points)
};

struct ResultDataScore : ResultData {
    int season = 0;
    DESCRIBED(ResultDataScore, season)
};

struct ResultAllAvatarId : ResultData {
    std::vector<std::string> data;
    DESCRIBED(ResultAllAvatarId, data)
};

}  // namespace battle_ranking

class APIRankingClient {
public:
    explicit APIRankingClient(std::string key) : accessKey(std::move(key)) {}

    // Never fails: when no readable reply comes, the result holds Request_Error and the reason.
    template <std::derived_from<battle_ranking::ResultData> Result>
    engine::Task<Result> SendRequest(std::string url, std::optional<std::string> data) const {
        const engine::WebRequestRef request = MakeRequest(std::move(url), data);
        co_await request->Send();
        Result result, failure;
        if (!request->Text().empty() && engine::ReadJson(result, request->Text()).empty()) co_return result;
        failure.detail = request->Succeeded() ? "Error! data couldn't get." : request->Error();
        co_return failure;
    }

    const battle_ranking::UserRankingModel& UserRankingData() const { return userRankingData_; }
    void SetUserRankingData(battle_ranking::UserRankingModel data) {
        userRankingData_ = std::move(data);
        needUpdate = true;
    }
    bool needUpdate = false;  // the player's record is newer than what is shown

private:
    engine::WebRequestRef MakeRequest(std::string url, const std::optional<std::string>& data) const;
    std::string accessKey;
    battle_ranking::UserRankingModel userRankingData_;
};

}  // namespace game
