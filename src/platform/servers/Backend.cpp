// The game's backend: cloud functions, and those among them that keep a copy of the player's profile.
#include "engine/files/Resources.h"
#include "platform/servers/Routes.h"
#include "platform/servers/SamplePlayers.h"

namespace platform::servers {
namespace {

constexpr std::string_view kApplicationId = "GAME_V2_APPLE";
constexpr int kScriptFailed = 141;
constexpr int kTaken = 1, kCopyMayDiffer = 2;

std::map<std::string, CloudFunction>& Functions() {
    static std::map<std::string, CloudFunction> functions;  // filled before main, then constant
    return functions;
}

Answer Failure(const std::string& error) { return Answer::Of({{"code", kScriptFailed}, {"error", error}}, 400); }

Answer Call(const Request& request) {
    if (request.Header("X-Parse-Application-Id") != kApplicationId) return Answer::Of({{"error", "unauthorized"}}, 403);
    const Json parameters = request.BodyJson();
    const auto function = Functions().find(request.rest);
    if (function == Functions().end()) return Failure("Invalid function: \"" + request.rest + "\"");
    try {
        Json result = function->second(parameters);
        if (result.is_object()) result.emplace("result_code", kTaken);
        return Answer::Of({{"result", result}});
    } catch (const std::exception& error) { return Failure(error.what()); }
}

Json ProfileIn(const Json& parameters) { return Json::parse(parameters.at("user_data_raw").get<std::string>()); }

// The backend's copy: by the account, or by the device for a guest. Null when there is none yet.
Json& StoredCopy(const Json& profile) {
    const std::string account = profile.value("facebook_id", "");
    Json& copy = State()["profiles"][account.empty() ? profile.at("device_id").get<std::string>() : account];
    if (copy.is_null() && account == kReturningAccount.id) {
        copy = Json::parse(engine::TheResources().Read("server/returning_profile", ".json").value());
    }
    return copy;
}

Json Store(Json profile) {
    Json& copy = StoredCopy(profile);
    profile["index_update"] = (copy.is_null() ? profile : copy).value("index_update", 0) + 1;
    copy = profile;
    SaveState();
    return profile;
}

std::string UploaderOf(const Json& profile) {
    const auto saves = profile.find("account_saves");
    return saves != profile.end() && saves->is_object() ? saves->value("uploadedBy", "") : "";
}

// Two phones use the account, and this one does not know what the other has stored last. Older versions of the game say
// nothing of themselves, and are always taken.
bool IsOvertaken(const Json& profile, const Json& copy) {
    if (copy.is_null() || UploaderOf(profile).empty() || UploaderOf(copy).empty()) return false;
    return UploaderOf(profile) != UploaderOf(copy) && profile.value("index_update", 0) != copy.value("index_update", 0);
}

Json Reply(int code, bool isNew, const Json& profile) {
    return {{"result_code", code}, {"is_new", isNew}, {"server_time", UnixMilliseconds()}, {"data", profile}};
}

Json Login(const Json& parameters) {
    const Json profile = ProfileIn(parameters);
    const Json copy = StoredCopy(profile);
    return copy.is_null() ? Reply(kTaken, true, Store(profile)) : Reply(kCopyMayDiffer, false, copy);
}
Json UpdateUserData(const Json& parameters) {
    const Json profile = ProfileIn(parameters), copy = StoredCopy(profile);
    return IsOvertaken(profile, copy) ? Reply(kCopyMayDiffer, false, copy) : Reply(kTaken, false, Store(profile));
}
Json GetTimeServer(const Json&) { return {{"server_time", UnixMilliseconds()}}; }

// --- the three older challenges, each with its best of the day
std::string PlayerIn(const Json& parameters) {
    const std::string account = parameters.value("facebook_id", "");
    return account.empty() ? parameters.at("device_id").get<std::string>() : account;
}
Json LeadersOf(const std::string& challenge) {
    constexpr std::size_t kShown = 10;
    Json rows = Json::array();
    for (const SamplePlayer& player : SamplePlayers()) {
        rows.push_back(
            {{"fbUsername", player.name}, {"facebook_id", player.id}, {"score", ScoreOf(player, challenge).score}});
    }
    for (const auto& [id, own] : State()["challenges"][challenge].items()) rows.push_back(own);
    std::stable_sort(rows.begin(), rows.end(), [](const Json& a, const Json& b) { return a["score"] > b["score"]; });
    rows.erase(rows.begin() + static_cast<std::ptrdiff_t>(std::min(kShown, rows.size())), rows.end());
    return rows;
}
Json GetTotalUser(const Json&) { return {{"total", SamplePlayers().size()}}; }
Json GetMyScore(const Json& parameters) {
    Json scores = Json::object();
    for (const std::string challenge : parameters.at("challengeTypes")) {
        const Json& kept = State()["challenges"][challenge];
        const auto own = kept.find(PlayerIn(parameters));
        if (own != kept.end()) scores[challenge] = own->at("score");
    }
    return scores;
}
Json GetWordBestScore(const Json& parameters) {
    Json best = Json::object();
    for (const std::string challenge : parameters.at("challengeTypes"))
        best[challenge] = Json::array({LeadersOf(challenge)[0]});
    return best;
}
Json GetChallengeLeader(const Json& parameters) {
    constexpr std::int64_t kHour = 3'600'000;
    const std::int64_t left = 24 - UnixMilliseconds() / kHour % 24;
    Json leaders{{"leftDay", "0-" + std::to_string(left)}};
    for (const std::string challenge : parameters.at("challengeTypes")) leaders[challenge] = LeadersOf(challenge);
    return leaders;
}
Json AddScore(const Json& parameters) {
    Json& kept = State()["challenges"][parameters.at("challengeType").get<std::string>()][PlayerIn(parameters)];
    if (kept.is_null() || kept.at("score") < parameters.at("score")) {
        kept = {{"fbUsername", parameters.value("fbUsername", "")},
                {"facebook_id", parameters.value("facebook_id", "")},
                {"score", parameters.at("score")}};
        SaveState();
    }
    return {{"score", kept.at("score")}};
}

AT_LOAD(AddRoute("POST", "/GAME_V2_APPLE/parse/functions/*", &Call) && AddCloudFunction("Login", &Login) &&
        AddCloudFunction("UpdateUserData", &UpdateUserData) && AddCloudFunction("GetTimeServer", &GetTimeServer) &&
        AddCloudFunction("GetTotalUser", &GetTotalUser) && AddCloudFunction("GetMyScore", &GetMyScore) &&
        AddCloudFunction("GetWordBestScore", &GetWordBestScore) &&
        AddCloudFunction("GetChallengeLeader", &GetChallengeLeader) && AddCloudFunction("AddScore", &AddScore));

}  // namespace

bool AddCloudFunction(std::string name, CloudFunction function) {
    return Functions().emplace(std::move(name), function).second;
}

}  // namespace platform::servers
