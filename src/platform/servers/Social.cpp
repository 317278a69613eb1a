// The profile server with its leaderboards, the social network, and the backend's rankings.
#include <fmt/format.h>

#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "platform/servers/Routes.h"
#include "platform/servers/SamplePlayers.h"

namespace platform::servers {
namespace {

constexpr std::array kPictures{"fox",  "owl",   "hare", "cat",   "bear",    "deer",
                               "frog", "koala", "lion", "panda", "penguin", "whale"};

void SortBy(Json& rows, const char* key) {
    std::stable_sort(rows.begin(), rows.end(), [key](const Json& a, const Json& b) { return a.at(key) > b.at(key); });
}

Json Page(const Json& rows, std::size_t first, std::size_t count) {
    Json page = Json::array();
    for (std::size_t at = first; at < rows.size() && at < first + count; ++at) page.push_back(rows[at]);
    return page;
}

// --- users and their boards

Answer Refuse(const char* message, int status) { return Answer::Of({{"message", message}}, status); }

Answer PutUser(const Request& request) {
    const Json user = request.BodyJson();
    const std::string id = user.at("firebaseId"), name = user.at("name");
    Json& users = State()["users"];
    if (request.method == "POST" && users.contains(id)) return Refuse("the user exists", 409);
    const auto hasName = [&](const SamplePlayer& player) {
        std::string handle = player.name;
        std::erase(handle, ' ');
        return handle == name;
    };
    if (std::ranges::any_of(SamplePlayers(), hasName)) return Refuse("duplicate key", 409);
    users[id] = user;
    SaveState();
    return Answer::Of({{"body", user}});
}

Answer SubmitScores(const Request& request) {
    const Json submission = request.BodyJson();
    Json& own = State()["boards"][submission.at("firebaseId").get<std::string>()];
    for (const Json& board : submission.at("data")) {
        for (const auto& [metric, value] : board.at("metrics").items()) own[metric] = value;
    }
    SaveState();
    return Answer::Of({{"body", true}});
}

// The key is "leaderboard:BUNDLE:REGION:highest:METRIC".
Answer GetBoard(const Request& request) {
    const std::string key = engine::ToLower(request.Query("key"));  // a region is the same in any case
    const auto isAsked = [&](const std::string& region) {
        return key.find(":" + engine::ToLower(region) + ":") != key.npos;
    };
    const char* const counted = key.ends_with(":crown_star")         ? "crown"
                                : key.ends_with(":score_star")       ? "score"
                                : key.ends_with(":unique_song_star") ? "uniqueSongPlayed"
                                : key.ends_with(":user_level")       ? "level"
                                                                     : "star";
    Json rows = Json::array();
    const auto add = [&](Json user, const Json& has) {
        if (!isAsked("global") && !isAsked(user.at("region"))) return;
        user["customInfo"] = has;
        user["primaryScore"] = has.value(counted, std::int64_t{0});
        rows.push_back(std::move(user));
    };
    for (const SamplePlayer& player : SamplePlayers()) {
        const SampleTotals has = TotalsOf(player);
        add({{"firebaseId", player.id},
             {"name", player.name},
             {"avatar", "avatar_" + std::to_string(player.avatar)},
             {"region", player.country}},
            {{"level", player.level},
             {"star", has.stars},
             {"crown", has.crowns},
             {"score", has.score},
             {"uniqueSongPlayed", has.songs}});
    }
    const Json users = State().value("users", Json::object()), boards = State().value("boards", Json::object());
    for (const auto& [id, has] : boards.items()) {
        if (users.contains(id)) add(users.at(id), has);
    }
    SortBy(rows, "primaryScore");
    for (int rank = 0; Json & row : rows) {
        row["rank"] = ++rank;
        row["rankPercentage"] = rank / static_cast<double>(rows.size());
    }
    if (const std::string one = request.Query("firebaseId", ""); !one.empty())
        std::erase_if(rows.get_ref<Json::array_t&>(), [&](const Json& row) { return row.at("firebaseId") != one; });
    return Answer::Of(
        {{"body", Page(rows, std::stoul(request.Query("offset", "0")), std::stoul(request.Query("limit", "100")))}});
}

// --- the social network

Answer Picture(const std::string& path) {
    const auto bytes = engine::TheResources().Read(path, ".png");
    return bytes ? Answer::Text(*bytes, "image/png") : Refuse("no picture", 404);
}

Answer GetPicture(const Request& request) {
    const auto player = std::ranges::find(SamplePlayers(), request.rest, &SamplePlayer::id);
    const std::size_t avatar =
        player == SamplePlayers().end() ? StableHash(request.rest) : static_cast<std::size_t>(player->avatar - 1);
    return Picture(std::string("pictures/avatars/") + kPictures[avatar % kPictures.size()]);
}

Answer GetFriends(const Request&) {
    Json friends = Json::array();
    for (const SamplePlayer& player : SamplePlayers()) {
        if (player.isFriend) friends.push_back({{"id", player.id}, {"name", player.name}});
    }
    return Answer::Of({{"data", friends}});
}

// --- the backend's rankings

Json QueryFriends(const Json& parameters) {
    const Json& asked = parameters.at("friends_id");
    std::vector<std::string> songs = MixesOfTheService();
    for (const auto& known : SongsOfTheGame()) songs.push_back(known.first);
    Json friends = Json::object();
    for (const SamplePlayer& player : SamplePlayers()) {
        if (std::find(asked.begin(), asked.end(), player.id) == asked.end()) continue;
        const SampleTotals has = TotalsOf(player);
        Json results = Json::object();
        for (const std::string& song : songs) {
            const SampleScore best = ScoreOf(player, song);
            if (best.score == 0) continue;
            results[song] = {
                {"star", best.stars}, {"crown", best.crowns}, {"score", best.score}, {"scoreMult", best.score}};
        }
        friends[player.id] = {{"id", player.id},           {"name", player.name},      {"level", player.level},
                              {"totalStar", has.stars},    {"totalCrown", has.crowns}, {"multiplier", 1},
                              {"country", player.country}, {"new_rank", results}};
    }
    return {{"data", friends}};
}

Json GetGlobalRanking(const Json& parameters) {
    Json rows = Json::array();
    int place = 1;
    for (const SamplePlayer& player : SamplePlayers()) {
        const SampleTotals has = TotalsOf(player);
        const std::int64_t points = has.crowns * 10000 + player.level * 100 + has.stars;
        place += points > parameters.at("total_ranking").get<std::int64_t>();
        rows.push_back({{"user_id", player.id},
                        {"user_name", player.name},
                        {"country", player.country},
                        {"level", player.level},
                        {"total_ranking", points},
                        {"total_crown", has.crowns},
                        {"total_star", has.stars}});
    }
    SortBy(rows, "total_ranking");
    return {{"data", Page(rows, parameters.at("skip_index"), parameters.at("limit"))},
            {"index_me", place},
            {"server_time", UnixMilliseconds()}};
}

Json GetSongRanking(const Json& parameters) {
    const std::string number = parameters.at("song_id"), own = parameters.at("user_id");
    const bool isOfService = engine::ParseNumber<int>(number).value_or(0) < 1;  // those songs have only a content id
    const std::string song = isOfService ? parameters.at("zrm_id").get<std::string>() : number;
    Json rows = Json::array();
    for (const SamplePlayer& player : SamplePlayers()) {
        const SampleScore best = ScoreOf(player, song);
        if (best.score == 0) continue;
        rows.push_back({{"facebook_id", player.id},
                        {"facebook_name", player.name},
                        {"country", player.country},
                        {"level", player.level},
                        {"score", best.score},
                        {"multiplier", 1}});
    }
    const int score = parameters.at("score");
    const auto better =
        std::count_if(rows.begin(), rows.end(), [score](const Json& row) { return row.at("score") >= score; });
    if (score > 0 && !own.empty()) {
        rows.push_back({{"facebook_id", own},
                        {"facebook_name", parameters.at("user_name")},
                        {"country", parameters.value("country", "")},
                        {"level", parameters.at("level")},
                        {"score", score},
                        {"multiplier", parameters.value("multiplier", 1)}});
    }
    SortBy(rows, "score");
    for (int rank = 0; Json & row : rows) row["rank"] = ++rank;
    return {{"data", Page(rows, 0, 100)}, {"index_me", score > 0 ? better + 1 : -1}};
}

// The songs played most in a week; from 21 on there is no rank.
std::vector<int> ChartOf(std::int64_t week) {
    constexpr std::size_t kSongs = 48, kPlaces = 20;
    std::vector<int> songs(kSongs);
    std::iota(songs.begin(), songs.end(), 1);
    std::ranges::stable_sort(songs, {}, [week](int song) { return StableHash(fmt::format("{} {}", song, week)); });
    songs.resize(kPlaces);
    return songs;
}

Json GetSongChart(const Json&) {
    constexpr std::int64_t kWeek = 7ll * 24 * 60 * 60 * 1000;
    const std::int64_t week = UnixMilliseconds() / kWeek;
    const std::vector<int> chart = ChartOf(week), before = ChartOf(week - 1);
    Json places = Json::array();
    for (const int song : chart) {
        const auto previous = std::ranges::find(before, song) - before.begin() + 1;
        places.push_back(
            {{"id", song}, {"point", 9000 - 300 * places.size()}, {"rank", places.size() + 1}, {"previous", previous}});
    }
    const std::chrono::year_month_day begin{std::chrono::sys_days(std::chrono::days(week * 7))};
    const std::string date = fmt::format("{}-{:02}-{:02}", static_cast<int>(begin.year()),
                                         static_cast<unsigned>(begin.month()), static_cast<unsigned>(begin.day()));
    return {{"result_code", 0}, {"last_time", date}, {"data", places}};
}

Json LinkAccount(const Json& parameters) {
    State()["links"][parameters.at("facebook_id").get<std::string>()].push_back(
        Json::parse(parameters.at("account_info").get<std::string>()));
    SaveState();
    return Json::object();
}

Json CheckLinkedAccount(const Json& parameters) {
    return {
        {"data",
         State().value("links", Json::object()).value(parameters.at("facebook_id").get<std::string>(), Json::array())}};
}

AT_LOAD(AddRoute("POST", "/spin-off/users", &PutUser) && AddRoute("PUT", "/spin-off/users", &PutUser) &&
        AddRoute("POST", "/spin-off/leaderboards", &SubmitScores) &&
        AddRoute("GET", "/spin-off/leaderboards", &GetBoard) && AddRoute("GET", "/*/picture", &GetPicture) &&
        AddRoute("GET", "/*/friends", &GetFriends) && AddCloudFunction("QueryLevelRankFriendsInParse", &QueryFriends) &&
        AddCloudFunction("GetGlobalRanking", &GetGlobalRanking) &&
        AddCloudFunction("GetEachSongTop100", &GetSongRanking) &&
        AddCloudFunction("GetSongLeadMult", &GetSongRanking) &&
        AddCloudFunction("GetSongChartRanking", &GetSongChart) && AddCloudFunction("LinkAccount", &LinkAccount) &&
        AddCloudFunction("CheckLinkedAccount2", &CheckLinkedAccount));

}  // namespace
}  // namespace platform::servers
