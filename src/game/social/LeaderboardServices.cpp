#include "game/social/LeaderboardServices.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/social/SocialHelpers.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using Board = LeaderboardServices::Board;
using Item = LeaderboardServices::Entry;
using Items = LeaderboardServices::Items;
using enum LeaderboardSortCriteria;

constexpr const char* LeaderboardSubmittedKey = "LeaderboardSubmitted";
constexpr const char* LeaderboardRankUpPopupShowed = "LeaderboardRankUpPopupShowed";
constexpr const char* kBoards = "spin-off/leaderboards";
constexpr float kPatience = 15;  // seconds
constexpr std::array kMetrics{"star_crown", "crown_star", "score_star", "unique_song_star", "user_level"};

const char* MetricOf(LeaderboardSortCriteria criteria) {
    const auto index = static_cast<std::size_t>(criteria);
    return kMetrics[index < kMetrics.size() ? index : 0];
}

void RankByStars(Items& items) {
    std::ranges::stable_sort(items, std::greater(), [](const Item& item) { return item.customInfo.star; });
    for (int rank = 0; Item & item : items) item.rank = ++rank;
}

// --- built-in rivals

struct FakeBotProfile {
    std::string name, avatarId, countryCode;
    int level = 0;
    DESCRIBED(FakeBotProfile, name, avatarId, level, countryCode)
};
struct FakeLeaderboardBot {
    std::string name;
    int minScore = 0, maxScore = 0;
    DESCRIBED(FakeLeaderboardBot, name, minScore, maxScore)
};
struct FakeLeaderboardData {
    std::vector<FakeLeaderboardBot> bots;
    DESCRIBED(FakeLeaderboardData, bots)
};

class LocalFileFetcher {
public:
    LocalFileFetcher() {
        std::vector<FakeBotProfile> profiles;
        engine::ReadJson(profiles, engine::TheResources().Read("bot_profiles", ".json").value_or("[]"));
        for (const FakeBotProfile& profile : profiles) _botProfileDict.emplace(profile.name, profile);
    }

    Board Fetch(TimeScope scope, const std::string& region, std::string_view metric) const {
        const std::string path =
            fmt::format("leaderboards/{}_{}_{}", LeaderboardServices::NameOf(scope), engine::ToLower(region), metric);
        const auto text = engine::TheResources().Read(path, ".json");
        FakeLeaderboardData file;
        if (!text || !engine::ReadJson(file, *text).empty()) {
            return {.error = "[LocalFileFetcher] leaderboard file not found: Resources/" + path + ".json"};
        }
        const auto& multiplied = Singleton::FeatureConfig().ScoreMultiplier;
        const float multiplier = multiplied.IsEnabled() ? multiplied.Config().Multiplier : 1;
        Board board;
        for (const auto& [name, value, most] : file.bots) {
            const auto found = _botProfileDict.find(name);
            if (found == _botProfileDict.end()) continue;
            const FakeBotProfile& bot = found->second;
            const auto score = static_cast<int>(engine::RoundToEven(multiplier * static_cast<float>(value)));
            board.items.push_back(
                {"bot_" + name, name, bot.avatarId, bot.countryCode, {bot.level, value, value, score, value}});
        }
        board.items.push_back(LeaderboardServices::OwnItem());
        RankByStars(board.items);
        return board;
    }

private:
    std::map<std::string, FakeBotProfile> _botProfileDict;
};
engine::PerRun<LocalFileFetcher> rivals;

// --- the server

struct LeaderboardResponse {
    std::optional<Items> body;
    DESCRIBED(LeaderboardResponse, body)
};

// The last answer for one board. It is asked for anew when the player has sent new results, or on another day; the old
// answer then serves only when that fails.
struct Repository {
    Items cache;
    bool IsCacheDirty = false;
    engine::DateTime day = engine::DateTime::Now().Date();
    bool IsFresh() const { return !IsCacheDirty && day == engine::DateTime::Now().Date(); }
};
engine::PerRun<std::map<std::string, Repository>> repositories;  // by the address of the board

engine::Task<Board> FetchFromServer(std::string metric, std::string region, bool isCurrentUser) {
    const std::string& bundle = Singleton::GameInfo().ProfileLeaderboardId;
    std::string url = fmt::format(
        "{}?bundleId={}&key={}&offset=0&limit=100", UserProfileServices::ServerUrl(kBoards), engine::EscapeUrl(bundle),
        engine::EscapeUrl(LeaderboardServices::GenerateLeaderboardKey(bundle, region, metric)));
    if (isCurrentUser) url += "&firebaseId=" + engine::EscapeUrl(UserProfileServices::FirebaseId());
    if (repositories->contains(url) && repositories->at(url).IsFresh()) co_return Board{repositories->at(url).cache};

    const auto request = engine::WebRequest::Get(url);
    request->SetTimeout(kPatience);
    co_await request->Send();
    LeaderboardResponse answer;
    if (request->Succeeded() && engine::ReadJson(answer, request->Text()).empty() && answer.body) {
        (*repositories)[url] = {*answer.body};
    }
    if (repositories->contains(url)) co_return Board{repositories->at(url).cache};
    co_return Board{.error = request->Succeeded() ? "The answer is no leaderboard." : request->Error()};
}

// The server ranks each metric by one number. It is made of what the metric counts and of a second count, which decides
// between equals.
std::string Submission(const Item& own, std::int64_t totalScore, int xp) {
    const std::string& bundle = Singleton::GameInfo().ProfileLeaderboardId;
    const LeaderboardServices::CustomInfo& has = own.customInfo;
    engine::Json data = engine::Json::array();
    const auto add = [&](LeaderboardSortCriteria criteria, const char* member, std::int64_t value, std::int64_t first,
                         int second) {
        const auto keyFor = [&](std::string_view scope) {
            return LeaderboardServices::GenerateLeaderboardKey(bundle, scope, MetricOf(criteria));
        };
        data.push_back(
            {{"keys", engine::Json::array({keyFor(LeaderboardServices::kGlobal), keyFor(own.region)})},
             {"metrics", {{member, value}, {"level", has.level}, {"primaryScore", first * 10000 + second}}}});
    };
    add(StarCount, "star", has.star, has.star, has.crown);
    add(CrownCount, "crown", has.crown, has.crown, has.star);
    add(HighestScore, "score", totalScore, totalScore, has.star);
    add(UniqueSongCount, "uniqueSongPlayed", has.uniqueSongPlayed, has.uniqueSongPlayed, has.star);
    add(Level, "xp", xp, has.level, xp);
    return engine::Json{{"bundleId", bundle}, {"firebaseId", own.firebaseId}, {"data", data}}.dump(
        -1, ' ', false, engine::Json::error_handler_t::replace);
}

engine::Task<> SubmitLeaderboardAsync() {
    co_await engine::NextFrame();  // the caller is still writing the record that is to be sent
    const Item own = LeaderboardServices::OwnItem();
    const bool hasNothing = own.customInfo.star == 0 && own.customInfo.crown == 0 && own.customInfo.score == 0;
    if (hasNothing || PlayerDataService::IsUseTestSongList()) co_return;
    // Not sent until the server has answered: the game may be killed before.
    engine::ThePreferences().SetInt(LeaderboardSubmittedKey, 0);
    engine::ThePreferences().Save();
    if (Singleton::GameInfo().ProfileLeaderboardId.empty()) co_return LogV2::Log("Bundle ID is null or empty.");
    if (own.region.empty()) co_return LogV2::Log("Region is null or empty.");

    const auto request =
        engine::WebRequest::PostJson(UserProfileServices::ServerUrl(kBoards),
                                     Submission(own, std::llround(TheProfile().GetTotalScore()), TheProfile().xp));
    request->SetTimeout(kPatience);
    co_await request->Send();
    engine::ThePreferences().SetInt(LeaderboardSubmittedKey, request->Succeeded());
    engine::ThePreferences().Save();
    if (!request->Succeeded()) co_return LogV2::Log("Error submitting leaderboard: " + request->Error());
    for (auto& [url, repository] : *repositories) repository.IsCacheDirty = true;
}

// --- after a song

engine::Task<> ShowRankUpAmongRivals(int starsEarned) {
    constexpr std::size_t kFewestRivals = 20;
    const int newStars = TheProfile().GetTotalStar();
    const int oldStars = newStars - (starsEarned < 0 ? 200 : starsEarned);
    const Board board =
        co_await LeaderboardServices::GetLeaderboard(StarCount, TimeScope::Daily, LeaderboardServices::kGlobal);
    if (!board.error.empty()) co_return LogV2::Log("Error fetching fake data for popup: " + board.error);
    if (board.items.size() < kFewestRivals) co_return LogV2::LogError("Fake leaderboard data not enough to test.");
    const auto data = LeaderboardServices::ProcessRankUpData(board.items, oldStars, newStars);
    if (!data) co_return;
    SV_Root& views = SV_Root::Instance();
    if (!views.IsBlockingPopup()) views.LoadPopupClean("LeaderboardRankupPopup", *data, true, 0);
}

engine::Task<> SubmitAndRefresh() {
    co_await FetchFromServer(MetricOf(StarCount), LeaderboardServices::kGlobal, true);
    co_await SubmitLeaderboardAsync();
    co_await FetchFromServer(MetricOf(StarCount), LeaderboardServices::kGlobal, false);
}

}  // namespace

int LeaderboardServices::CustomInfo::Of(LeaderboardSortCriteria criteria) const {
    switch (criteria) {
        case CrownCount: return crown;
        case HighestScore: return score;
        case UniqueSongCount: return uniqueSongPlayed;
        case Level: return level;
        default: return star;
    }
}

std::string LeaderboardServices::NameOf(TimeScope scope) { return engine::ToLower(engine::KeyToText(scope)); }

std::string LeaderboardServices::GenerateLeaderboardKey(std::string_view bundleId, std::string_view scope,
                                                        std::string_view metric) {
    return fmt::format("leaderboard:{}:{}:highest:{}", bundleId, scope, metric);
}

Item LeaderboardServices::OwnItem() {
    PlayerDataModel& player = TheProfile();
    const auto score = static_cast<int>(std::min<double>(player.GetTotalScore(), std::numeric_limits<int>::max()));
    return {UserProfileServices::FirebaseId(),
            ShownName(),
            player.avatarId,
            player.country,
            {ShownLevel(), player.GetTotalStar(), player.GetTotalCrown(), score, player.GetTotalUniqueSongPlayed()}};
}

engine::Task<Board> LeaderboardServices::GetLeaderboard(LeaderboardSortCriteria criteria, TimeScope scope,
                                                        std::string region, bool isCurrentUser) {
    if (scope == TimeScope::AllTime) co_return co_await FetchFromServer(MetricOf(criteria), region, isCurrentUser);
    Board board = rivals->Fetch(scope, region, MetricOf(criteria));
    if (board.error.empty()) co_await engine::Seconds(0.3);
    co_return board;
}

void LeaderboardServices::StartLeaderboardSync() { SubmitLeaderboardAsync(); }

bool LeaderboardServices::HasLeaderboardSubmissionFailed() {
    return engine::ThePreferences().Int(LeaderboardSubmittedKey, 1) == 0;
}

void LeaderboardServices::RetryFailedLeaderboardSync() {
    if (HasLeaderboardSubmissionFailed()) StartLeaderboardSync();
}

void LeaderboardServices::CheckForRankUpAfterGame(int starsEarned) {
    if (IsRankUpPopupDue()) ShowRankUpAmongRivals(starsEarned);
    else SubmitAndRefresh();
}

bool LeaderboardServices::IsRankUpPopupDue() {
    return engine::ThePreferences().Int(LeaderboardRankUpPopupShowed) != 1 && TheProfile().LevelNew() >= 2;
}

void LeaderboardServices::NoteRankUpShown() {
    AnalyticsHelper::LogNormalAnalytic("leaderboard_popup_imp", "popup_type", "rank_up");
    engine::ThePreferences().SetInt(LeaderboardRankUpPopupShowed, 1);
    engine::ThePreferences().Save();
}

int LeaderboardServices::FindRankInLeaderboard(const Items& list, int stars) {
    const auto below = std::ranges::find_if(list, [stars](const Item& item) { return item.customInfo.star < stars; });
    return static_cast<int>(below - list.begin()) + 1;
}

std::optional<RankUpPopupData> LeaderboardServices::ProcessRankUpData(Items list, int oldStars, int newStars) {
    Item own = OwnItem();
    std::erase_if(list, [&](const Item& item) { return item.firebaseId == own.firebaseId; });
    RankByStars(list);
    const int oldRank = FindRankInLeaderboard(list, oldStars), newRank = FindRankInLeaderboard(list, newStars);
    if (newRank >= oldRank) return {};
    own.name = LocalizationData::Get("social.you");
    own.rank = newRank;
    own.customInfo.star = newStars;
    list[static_cast<std::size_t>(newRank - 1)] = own;
    const int count = static_cast<int>(list.size());
    return RankUpPopupData{newRank,
                           oldRank,
                           count,
                           {list.begin() + std::max(0, newRank - 4), list.begin() + std::min(count, oldRank + 3)}};
}

}  // namespace game
