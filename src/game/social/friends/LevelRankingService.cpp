#include "game/social/friends/LevelRankingService.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/result/PlaySettlement.h"
#include "game/result/ResultNews.h"
#include "game/social/ParseCloudClient.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char* DATE_USE_LOCAL = "use_local_friend_cache";
constexpr const char* kCacheFile = "LocalRankCache";
constexpr const char* kGlobalPage = "GlobalRankingData2";
constexpr int kCacheDays = 2;

int DayStamp() { return engine::DateTime::Now().Year() * 1000 + engine::DateTime::Now().DayOfYear(); }
std::string TextOf(const engine::Json& json) {
    return json.dump(-1, ' ', false, engine::Json::error_handler_t::replace);
}

// The reply of a cloud function as a record; null when the call failed or the reply cannot be read.
template <class Record>
engine::Task<std::shared_ptr<Record>> Answer(engine::Task<CloudResultData> call) {
    try {
        const CloudResultData reply = co_await call;
        if (reply.code == 0) co_return reply.template As<Record>();
        LogV2::LogWarning("The backend gives no ranking: " + reply.error);
    } catch (const std::runtime_error& error) {
        LogV2::LogWarning(std::string("The backend's ranking cannot be read: ") + error.what());
    }
    co_return nullptr;
}

// What the backend said last, also in an earlier run. Null when it never did.
std::shared_ptr<GlobalRankingData> CachedGlobalPage() {
    auto page = std::make_shared<GlobalRankingData>();
    const std::string kept = engine::ThePreferences().Text(kGlobalPage);
    if (kept.empty() || !engine::ReadJson(*page, kept).empty()) return nullptr;
    LogV2::LogWarning("using the cached page");
    return page;
}

struct FriendList {
    struct Friend {
        std::string id;
        DESCRIBED(Friend, id)
    };
    std::vector<Friend> data;
    DESCRIBED(FriendList, data)
};

}  // namespace

void LevelRankingService::Initial() {
    TimeManager::Instance().OnNewDay += [](engine::DateTime) { Instance().RenewFriends(); };
    if (IsInit() || !IsSignedIn()) return;
    LoadPlayerMe();
    const bool hasFriends = LoadLocalFromCache() && !infoAllSong.dicFriend.empty();
    if (hasFriends || !DeviceUtils::HasInternet()) UpdateNewRankingData();
    if (!hasFriends && DeviceUtils::HasInternet()) RetryInitFriendData();
    else RenewFriends();
}

// Friends play on, so their results grow old. A friend whom the player has overtaken is announced first: the new
// results might have them ahead again.
void LevelRankingService::RenewFriends() {
    const int kept = engine::ThePreferences().Int(DATE_USE_LOCAL);
    const bool isOld = kept + kCacheDays < DayStamp() || kept > DayStamp() + kCacheDays;
    if (IsInit() && (isOld || isFailSyncData) && !rankBefore_ && DeviceUtils::HasInternet()) RetryInitFriendData();
}

void LevelRankingService::LoadPlayerMe() {
    PlayerDataModel& player = TheProfile();
    if (playerMe && playerMe->id != player.facebook_id) Forget();
    playerMe = OnePlayerRankingData{player.facebook_id,
                                    ShownName(),
                                    ShownLevel(),
                                    player.GetTotalStar(),
                                    player.GetTotalCrown(),
                                    MultiplierSystem::Instance().CurrentMultiplier(),
                                    0,
                                    player.country,
                                    {},
                                    OnePlayerRankingData::Results()};
    for (const auto& [song, record] : player.SongData()) {
        if (record) (*playerMe->new_rank)[song] = record->MakeSmall();
    }
}

void LevelRankingService::Forget() {
    ++update_;  // an update that is under way ends
    asked_ = {};
    playerMe.reset();
    rankBefore_.reset();
    infoAllSong = {};
    globalRankingData = nullptr;
    isSyncFinish = isFailSyncData = false;
    engine::ThePreferences().Delete(kGlobalPage);
    engine::ThePreferences().Delete(DATE_USE_LOCAL);
    if (FileUtilities::IsFileExist(kCacheFile)) FileUtilities::DeleteFile(kCacheFile);
}

bool LevelRankingService::LoadLocalFromCache() {
    const auto bytes = FileUtilities::LoadFile(kCacheFile);
    AllSongRanking saved;
    if (!bytes || !engine::ReadJson(saved, FileUtilities::DecodeData(*bytes), engine::kReplacingJson).empty())
        return false;
    infoAllSong = std::move(saved);
    return true;
}

void LevelRankingService::SaveToLocal() {
    infoAllSong.lastUpdate = engine::DateTime::Now().ticks;
    engine::ThePreferences().SetInt(DATE_USE_LOCAL, DayStamp());
    FileUtilities::SaveFile(FileUtilities::EncodeData(FileUtilities::JsonSerialize(infoAllSong)), kCacheFile);
}

// --- friends

engine::Task<bool> LevelRankingService::RetryInitFriendData() {
    if (!asked_ || asked_.Done()) asked_ = AskWhoTheyAre();
    return asked_;
}

engine::Task<bool> LevelRankingService::AskWhoTheyAre() {
    if (!IsSignedIn()) co_return FailParseUpdate();
    isFailSyncData = false;  // a list that is open meanwhile waits for the answer
    const std::string account = TheProfile().facebook_id;
    const auto request = engine::WebRequest::Get(engine::TheSettings().Text("social.pictures") + "/" +
                                                 engine::EscapeUrl(account) + "/friends");
    request->SetTimeout(ParseCloudClient::kPatience);
    co_await request->Send();
    if (account != TheProfile().facebook_id) co_return false;
    FriendList friends;
    if (!request->Succeeded() || !engine::ReadJson(friends, request->Text()).empty()) co_return FailParseUpdate();
    std::vector<std::string> ids;
    for (const auto& [id] : friends.data) ids.push_back(id);
    co_return co_await QueryLevelRankFriendsInParse(std::move(ids));
}

engine::Task<bool> LevelRankingService::QueryLevelRankFriendsInParse(std::vector<std::string> friendIds) {
    for (const std::string& id : listFriendTester) {
        if (!std::ranges::count(friendIds, id)) friendIds.push_back(id);
    }
    const std::string parameters = TextOf({{"friends_id", friendIds}}), account = TheProfile().facebook_id;
    const auto answer = co_await Answer<CloudFriendDataResult>(
        ParseCloudClient::Instance().CallCloudFunctionAsync("QueryLevelRankFriendsInParse", parameters));
    if (account != TheProfile().facebook_id) co_return false;  // these are another account's friends
    if (!answer || !answer->data) co_return FailParseUpdate();
    infoAllSong.dicFriend = std::move(*answer->data);
    engine::ThePreferences().SetInt("count_friend_data", static_cast<int>(infoAllSong.dicFriend.size()));
    SaveToLocal();
    co_await UpdateNewRankingData();
    co_return true;
}

bool LevelRankingService::FailParseUpdate() {
    isFailSyncData = true;
    MessageBus::Announce({MessageBusType::FailSyncLevelRanking, {}});
    return false;
}

// The new rankings take the place of the old ones when they are whole. The player comes last, as things stand then.
engine::Task<> LevelRankingService::UpdateNewRankingData() {
    const int update = ++update_;
    std::map<std::string, InfoInASong> songs;
    int done = 0;
    for (const OnePlayerRankingData& player : infoAllSong.GetAllFriendByList()) {
        if (player.id.empty()) continue;
        for (const auto& [song, result] : player.RankDict()) {
            songs[song].AddOrUpdatePlayer(InfoPlayerInSong::Of(player, result));
            if (++done % (MAX_PROCESS_PER_FRAME + 1) == 0) co_await engine::NextFrame();
        }
    }
    if (update != update_) co_return;
    LoadPlayerMe();
    for (const auto& [song, result] : *playerMe->new_rank) {
        if (result.score > 0 || result.star > 0) songs[song].AddOrUpdatePlayer(InfoPlayerInSong::Of(*playerMe, result));
    }
    for (auto& [song, ranking] : songs) {
        ranking.Sort();
        ranking.UpdateRankMe(playerMe->id);
        ranking.rankMeOld = ranking.rankMe;
        if (++done % (MAX_PROCESS_PER_FRAME + 1) == 0) co_await engine::NextFrame();
    }
    if (update != update_) co_return;
    infoAllSong.DicSong = std::move(songs);
    isSyncFinish = true;
    isFailSyncData = false;
    MessageBus::Announce({MessageBusType::FinishSyncLevelRanking, {}});
}

void LevelRankingService::AddorUpdateMeScore(const std::string& songKey, int crowns, int stars, int multipliedScore) {
    if (!IsInit()) return;  // nobody is signed in
    if (!isSyncFinish) return LogV2::LogWarning("We should wait for user finish sync all friends list data");
    const MultiplierSystem& multiplied = MultiplierSystem::Instance();
    const int multiplier = multiplied.IsUsingMultiplier() ? multiplied.CurrentMultiplier() : 1;
    const SmallPlayerSongModel result{crowns, stars, multiplier == 0 ? 0 : multipliedScore / multiplier,
                                      multipliedScore};
    if (!infoAllSong.DicSong[songKey].AddorUpdateMeScore(InfoPlayerInSong::Of(*playerMe, result))) return;
    if (!rankBefore_) rankBefore_ = infoAllSong.GetMeRankInFriendLeaderBoard();
    LoadPlayerMe();
    messages_.Clear();
    messages_.Add(MessageBusType::OnSceneLoaded, [this](const Message& message) {
        if (message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3) TellOfPassedFriend();
    });
}

// Waits for the pay of the song: its experience may raise the level, which counts in the ranking, too.
engine::Task<> LevelRankingService::TellOfPassedFriend() {
    co_await engine::Until([] { return !IsPayOwed(); });
    co_await ResultNews::UntilTold();
    if (!rankBefore_ || SceneManager::CurrentScene() != Scenes::MergeSceneUI_3) co_return;
    const int before = *std::exchange(rankBefore_, {}), now = infoAllSong.GetMeRankInFriendLeaderBoard();
    const auto passed = now < before ? infoAllSong.GetFriendInIndexRank(now + 1) : std::nullopt;
    if (!passed) co_return;
    const PopupAnswer answer = co_await SV_Root::Instance().LoadPopupClean("DefeatFriendPopup", *passed, true, 0);
    if (answer == PopupAnswer::Refused) rankBefore_ = before;  // the next visit of home tells it
}

int LevelRankingService::GetRankMeBySong(const std::string& songKey) const {
    const auto song = infoAllSong.DicSong.find(songKey);
    return song == infoAllSong.DicSong.end() ? -1 : song->second.rankMe;
}

std::optional<InfoPlayerInSong> LevelRankingService::GetYouBeatPlayerBySong(const std::string& songKey) const {
    const int rank = GetRankMeBySong(songKey);
    if (rank < 0) return {};
    const InfoInASong& song = infoAllSong.DicSong.at(songKey);
    const bool hasRisen = rank < song.rankMeOld || song.rankMeOld < 0;
    if (!hasRisen || rank + 1 >= std::ssize(song.listPlayer)) return {};
    return song.listPlayer[static_cast<std::size_t>(rank) + 1];
}

// --- everybody

engine::Task<std::shared_ptr<GlobalRankingData>> LevelRankingService::GetGlobalRankingData(bool refresh, int limit,
                                                                                           int skipIndex) {
    if (globalRankingData && !refresh) co_return globalRankingData;
    const std::string account = TheProfile().facebook_id;
    const std::string parameters = TextOf({{"skip_index", skipIndex},
                                           {"limit", limit},
                                           {"user_id", account},
                                           {"total_ranking", TheProfile().GetTotalRanking()}});
    const auto page = co_await Answer<GlobalRankingData>(
        ParseEngine::CallFunctionAsync("GetGlobalRanking|" + account, parameters, hasFailed_));
    if (account != TheProfile().facebook_id) co_return nullptr;  // the page holds another account's rank
    hasFailed_ = !page || page->result_code != 1;
    if (hasFailed_) co_return CachedGlobalPage();
    engine::ThePreferences().SetText(kGlobalPage, FileUtilities::JsonSerialize(*page));
    co_return globalRankingData = page;
}

engine::Task<std::shared_ptr<SongRankingGlobal>> LevelRankingService::FetchGlobalLeaderboard(int songId,
                                                                                             std::string contentId,
                                                                                             int score, bool byCurMult,
                                                                                             bool force) {
    const PlayerDataModel& player = TheProfile();
    const MultiplierSystem& multiplied = MultiplierSystem::Instance();
    const std::string parameters = TextOf({{"song_id", std::to_string(songId)},
                                           {"zrm_id", contentId},
                                           {"level", ShownLevel()},
                                           {"user_id", player.facebook_id},
                                           {"user_name", ShownName()},
                                           {"score", score},
                                           {"is_vip", 0},
                                           {"country", player.country},
                                           {"multiplier", multiplied.CurrentMultiplier()},
                                           {"byCurMult", byCurMult}});
    // An answer is shared only by those who ask the same: a new score is always sent.
    const std::string name =
        fmt::format("{}|{} {} {} {}", multiplied.IsUsingMultiplier() ? "GetSongLeadMult" : "GetEachSongTop100",
                    songId > 0 ? std::to_string(songId) : contentId, player.facebook_id, score, byCurMult);
    const auto ranking =
        co_await Answer<SongRankingGlobal>(ParseEngine::CallFunctionAsync(name, parameters, force || hasFailed_));
    hasFailed_ = !ranking;
    if (ranking) globalLeaderboardWithMultiplier = ranking;
    co_return ranking;
}

void LevelRankingService::IdsAvailable(std::string pushUserId, std::string pushToken) {
    TheProfile().SetOneSignal(std::move(pushToken));
    TheProfile().SetOneSignalUserID(std::move(pushUserId));
    PlayerDataService::Instance().Save();
}

}  // namespace game
