#include "game/social/profile/UserProfileServices.h"

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/web/WebRequest.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Guid.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr const char* UserIdKey = "UserProfileServices.UserIdKey";
constexpr const char* UserInitializedKey = "UserInitialized";
constexpr const char* RemoteUserCreatedKey = "RemoteUserCreated";
constexpr const char* kAssumedCountry = "UserProfileServices.AssumedCountry";  // in the profile until one is found
constexpr const char* kKnownRecord = "UserProfileServices.KnownRecord";        // as the server has it
constexpr const char* kUsers = "spin-off/users";
constexpr int kExistsAlready = 409;
constexpr float kPatience = 15;  // seconds: the player waits behind a loading screen

struct UserProfileRequest {
    std::string firebaseId, bundleId, name, avatar, region;
    DESCRIBED(UserProfileRequest, firebaseId, bundleId, name, avatar, region)
};

struct UserProfileResponse {
    std::shared_ptr<UserProfileRequest> body;
    std::string message;  // why a request was refused
    DESCRIBED(UserProfileResponse, body, message)
};

engine::PerRun<bool> isInit;
engine::PerRun<std::vector<std::string>> words;

std::string RecordOf(const std::string& name, const std::string& avatarId) {
    const PlayerDataModel& player = TheProfile();
    return engine::WriteJson(UserProfileRequest{
        UserProfileServices::FirebaseId(), Singleton::GameInfo().ProfileLeaderboardId,
        name.empty() ? ShownName() : name, avatarId.empty() ? player.avatarId : avatarId, player.country});
}

UserProfileResponse AnswerOf(const engine::WebRequest& request) {
    UserProfileResponse answer;
    return engine::ReadJson(answer, request.Text()).empty() ? answer : UserProfileResponse();
}

std::string RandomUserName() {
    std::string name = "User#";
    for (int digit = 0; digit < 10; ++digit) name += std::to_string(engine::TheRandom().Int(0, 10));
    return name;
}

bool IsCountryAssumed() {
    const std::string assumed = engine::ThePreferences().Text(kAssumedCountry);
    return !assumed.empty() && TheProfile().country == assumed;
}

// Without a network nobody knows where the player is. What is assumed then makes way for the first country that is
// found.
void SettleCountry(PlayerDataModel& player) {
    const GeoLocationManager& place = GeoLocationManager::Instance();
    const std::string found = place.FoundCountry();
    if (found.empty() && !player.country.empty()) return;
    player.SetCountry(found.empty() ? place.GetCountryCode() : found);
    engine::ThePreferences().SetText(kAssumedCountry, found.empty() ? player.country : "");
}

// Gives a profile the name, avatar and country that it lacks: a new one has none, and one that came from the backend
// may have lost them.
engine::Task<> InitDefaultUserInfoIfNeed() {
    PlayerDataModel* player = &TheProfile();
    const bool isWhole = !player->username.empty() && !player->avatarId.empty() && !player->country.empty();
    if (isWhole && !IsCountryAssumed() && engine::ThePreferences().Int(UserInitializedKey) == 1) co_return;
    if (player->username.empty()) player->SetUsername(RandomUserName());
    if (player->avatarId.empty()) {
        player->SetAvatarId("avatar_" +
                            std::to_string(engine::TheRandom().Int(1, UserProfileServices::FreeAvatarCount + 1)));
        MessageBus::Announce({MessageBusType::SetUserAvatar, {}});
    }
    if (player->country.empty() || IsCountryAssumed()) {
        co_await engine::Until([] { return !GeoLocationManager::Instance().waitingRequest; });
        player = &TheProfile();
        SettleCountry(*player);
    }
    if (!player->IsMigrated) player->MigrateToNewLevelSystem();
    PlayerDataService::Instance().ForceSave(true);
    engine::ThePreferences().SetInt(UserInitializedKey, 1);
    engine::ThePreferences().Save();
}

engine::Task<> CreateRemoteUser() {
    if (engine::ThePreferences().Int(RemoteUserCreatedKey) == 1) co_return;
    const std::string name = ShownName();
    const auto request = engine::WebRequest::PostJson(UserProfileServices::ServerUrl(kUsers), RecordOf("", ""));
    co_await request->Send();
    if (request->Succeeded()) {
        const auto user = AnswerOf(*request).body;
        if (!user) co_return LogV2::LogWarning("CreateRemoteUser encountered an error: the answer has no user");
        const bool isRenamed = !user->name.empty() && user->name != name;
        if (isRenamed && ShownName() == name) TheProfile().SetUsername(user->name);
        engine::ThePreferences().SetText(kKnownRecord, engine::WriteJson(*user));
    } else {
        LogV2::LogWarning(request->Error());
        if (request->Status() != kExistsAlready) co_return;
    }
    TheProfile().SetIsCreated(true);
    PlayerDataService::Instance().ForceSave(true);
    engine::ThePreferences().SetInt(RemoteUserCreatedKey, 1);
}

// The profile may have come from the account, or have found its country: the rankings show it as it is.
engine::Task<> UpdateRemoteUser() {
    const bool isCreated = engine::ThePreferences().Int(RemoteUserCreatedKey) == 1;
    if (!isCreated || engine::ThePreferences().Text(kKnownRecord) == RecordOf("", "")) co_return;
    if (!co_await UserProfileServices::UpdateUser("", "")) LeaderboardServices::StartLeaderboardSync();
}

engine::Task<> InitializeUserAndSyncLeaderboard() {
    co_await InitDefaultUserInfoIfNeed();
    co_await CreateRemoteUser();
    co_await UpdateRemoteUser();
    LeaderboardServices::RetryFailedLeaderboardSync();
}

engine::Task<> OnProfileSynced() {
    co_await InitDefaultUserInfoIfNeed();
    co_await UpdateRemoteUser();
}

}  // namespace

void UserProfileServices::Initialize() {
    if (std::exchange(*isInit, true)) return;
    InitializeUserAndSyncLeaderboard();
    MessageBus::Instance().Subscribe(MessageBusType::PlayerDataSyncFinished, [](const Message&) { OnProfileSynced(); });
}

std::string UserProfileServices::FirebaseId() {
    engine::Preferences& preferences = engine::ThePreferences();
    if (preferences.Text(UserIdKey).empty()) {
        preferences.SetText(UserIdKey, NewGuid());
        preferences.Save();  // another one after a kill would be another player, whose name is taken
    }
    return preferences.Text(UserIdKey);
}

std::string UserProfileServices::ServerUrl(std::string_view path) {
    return engine::TheSettings().Text("social.server") + std::string(path);
}

engine::Task<std::optional<std::string>> UserProfileServices::UpdateUser(std::string name, std::string avatarId) {
    const std::string record = RecordOf(name, avatarId);
    const auto request = engine::WebRequest::Put(ServerUrl(kUsers), record, "application/json");
    request->SetTimeout(kPatience);
    co_await request->Send();
    if (request->Succeeded()) {
        engine::ThePreferences().SetText(kKnownRecord, record);
        co_return std::nullopt;
    }
    LogV2::LogWarning(request->Error());
    const std::string message = AnswerOf(*request).message;
    co_return message.empty() ? LocalizationData::Get("social.unreachable") : message;
}

std::vector<std::string>& BadWordFilterService::badWords() { return *words; }

std::vector<std::string> BadWordFilterService::GetBadWords(std::string_view input) {
    std::vector<std::string> found = badWords();
    std::erase_if(found, [&](const std::string& word) { return input.find(word) == input.npos; });
    return found;
}

std::string BadWordFilterService::CensorBadWords(std::string input, const std::vector<std::string>& hidden) {
    for (const std::string& word : hidden) {
        const std::string stars(engine::ToUtf16(word).size(), '*');
        for (std::size_t at = 0; !word.empty() && (at = input.find(word, at)) != input.npos; at += stars.size()) {
            input.replace(at, word.size(), stars);
        }
    }
    return input;
}

}  // namespace game
