#include "game/player/sync/ProfileSync.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/Async.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/device/SystemHelper.h"
#include "game/player/log/LogActionService.h"
#include "game/player/records/AccountSaves.h"
#include "game/player/records/CloudResults.h"
#include "game/result/PlaySettlement.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/social/ParseCloudClient.h"
#include "game/social/SocialHelpers.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/songs/Stars.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

enum ResultCode : int { kTaken = 1, kMayDiffer = 2, kReplace = 100 };

constexpr const char* kLoginTimeout = "GC_ASYNC_PARSE_LOGIN_TIMEOUT";
constexpr float kLoginPatience = 30;  // seconds
constexpr double kUploadDelay = 2;    // seconds in which changes gather: a result is stored first, then paid

// The parameters of both calls. The backend expects the last three, empty.
struct SyncRequest {
    std::string user_data_raw, log_action_2_raw;
    std::string quest = "{}", achivement = "{}", inbox = "{}";
    DESCRIBED(SyncRequest, user_data_raw, log_action_2_raw, quest, achivement, inbox)
};

PlayerDataService& Player() { return PlayerDataService::Instance(); }

// Reading a profile mends what older versions wrote into it.
std::string Normalised(const std::string& profileText) {
    PlayerDataModel fresh;
    const bool isRead = engine::ReadJson(fresh, profileText, engine::kReplacingJson).empty();
    return isRead ? FileUtilities::JsonSerialize(fresh) : profileText;
}

// What the backend gets: the profile, and the saves that the device keeps beside it.
std::string TextOf(PlayerDataModel& local) {
    local.account_saves = std::make_shared<AccountSaves>(AccountSaves::OfDevice());
    std::string text = FileUtilities::JsonSerialize(local);
    local.account_saves.reset();
    return text;
}

// How the device's profile came from the backend's copy.
enum class Descent : std::uint8_t {
    Sure,      // the copy is this installation's last upload: what it has more was spent since
    Probable,  // it was taken over here, or an older version has uploaded it from a phone of that name
    None
};
Descent DescentOf(const PlayerDataModel& local, const PlayerDataModel& copy) {
    const std::string uploader = copy.account_saves ? copy.account_saves->uploadedBy : "";
    const int missed = copy.index_update - local.index_update;  // one, when the reply to the upload was lost
    if (missed != 0 && missed != 1) return Descent::None;
    if (uploader == UserProfileServices::FirebaseId()) return Descent::Sure;
    const bool isSameName = copy.device_sync_name == local.device_sync_name;
    return isSameName && (missed == 0 || uploader.empty()) ? Descent::Probable : Descent::None;
}

// `answered` gets whether the call itself went well, and the reply if there is one that can be read.
void Send(const std::string& function, std::string profileText,
          std::function<void(bool, const CloudLoginResult*)> answered) {
    LogActionService& actions = LogActionService::Instance();
    actions.LogAllActionForTov();
    const SyncRequest request{std::move(profileText), FileUtilities::JsonSerialize(actions.GetLogAction())};
    const auto call = ParseCloudClient::Instance().CallCloudFunctionAsync(function, engine::WriteJson(request));
    call.Then([call, answered = std::move(answered)] {
        if (call.Error() || call.Result().code != 0) return answered(false, nullptr);
        CloudLoginResult reply;
        const bool isRead = engine::ReadJson(reply, call.Result().result, engine::kReplacingJson).empty();
        answered(true, isRead ? &reply : nullptr);
    });
}

// From here on the device's profile continues the backend's copy.
void Adopt(PlayerDataModel& local, const PlayerDataModel& server) {
    if (server.account_saves) server.account_saves->TakeJukeboxRest();
    local.device_id = server.device_id;
    local.index_update = server.index_update;
    Player().ForceSaveButNotNeedSync();
    SystemHelper::SetNewDeviceId(local.device_id);
}

// Who has typed a name for the account keeps it on a phone that has only a given one.
void TakeTypedName(PlayerDataModel& local, const PlayerDataModel& server) {
    if (HasTypedName(local) || !HasTypedName(server)) return;
    local.SetUsername(server.username);
    if (!server.avatarId.empty()) local.SetAvatarId(server.avatarId);
    MessageBus::Announce({MessageBusType::SetUsername, {}});
    MessageBus::Announce({MessageBusType::SetUserAvatar, {}});
}

// What a player never loses or spends, each thing by its name.
std::map<std::string, std::int64_t> ProgressOf(PlayerDataModel& profile) {
    std::map<std::string, std::int64_t> progress = AccountSaves::Of(profile).Gained();
    progress["level"] = profile.levelNew;
    for (const auto& [id, record] : profile.SongData()) {
        if (!record) continue;
        progress["song " + id] = record->IsOwned();
        progress["stars " + id] = std::min(record->star, kStars);
        progress["crowns " + id] = std::min(record->crown, kStars);
    }
    for (const auto& [id, when] : profile.song_buy) progress["song " + id] = 1;
    for (const auto& [id, when] : profile.songpack_buy) progress["pack " + id] = 1;
    for (const auto& [id, name] : profile.unlockedAvatars) progress["avatar " + id] = 1;
    return progress;
}

void TakeBalances(PlayerDataModel& local, const PlayerDataModel& server) {
    local.level = std::max(server.level, 1);
    local.exp_next_level = std::max(server.exp_next_level, 0);
    local.ruby = std::max(server.ruby, 0);
    local.coin = server.coin;
    local.song_buy = server.song_buy;
    local.songpack_buy = server.songpack_buy;
    if (server.account_saves) server.account_saves->HandBack();
}

}  // namespace

// --- the login

void ProfileSync::LoginAndSync(const std::string& accountType, const std::string& accountId, Report report,
                               bool isQuiet) {
    const int login = ++login_;
    isLoginUnderWay_ = true;
    if (!report) report = [](bool) {};
    if (!isQuiet) LoadingScreen(true);
    const auto giveUp = [this, report, isQuiet] {
        ++login_;
        isLoginUnderWay_ = false;
        if (!isQuiet) LoadingScreen(false);
        MessageBus::Announce({MessageBusType::LoginParseFailed, {}});
        report(false);
    };
    Async::Call(giveUp, kLoginPatience, kLoginTimeout);
    LoginParseWithFacebook([=, this](const CloudLoginResult* reply) {
        if (login != login_) return;
        Async::Kill(kLoginTimeout);
        if (!reply) return giveUp();
        if (!isQuiet) LoadingScreen(false);
        isLoginUnderWay_ = false;
        ApplyLoginReply(reply, accountType, accountId, report, isQuiet);
    });
}

void ProfileSync::LoginParseWithFacebook(Reply callback) {
    PlayerDataModel& local = Player().GetPlayerData();
    if (local.country.empty()) local.SetCountry(GeoLocationManager::Instance().FoundCountry());
    Send("Login", TextOf(local),
         [callback = std::move(callback)](bool, const CloudLoginResult* reply) { callback(reply); });
}

void ProfileSync::ApplyLoginReply(const CloudLoginResult* reply, const std::string& accountType,
                                  const std::string& accountId, const Report& report, bool isQuiet) {
    if (!reply || reply->result_code <= 0 || !reply->data) return report(false);
    GlobalService::Instance().SaveCurrentTimeServer(reply->server_time);
    LogActionService::Instance().ResetLogModel();

    PlayerDataModel &local = Player().GetPlayerData(), &server = *reply->data;
    const Descent descent = DescentOf(local, server);
    const bool differs = HoldsMore(server, local) || (descent != Descent::Probable && !isDataSame(local, server));
    if (reply->result_code == kMayDiffer && descent != Descent::Sure && differs) {
        CloseGate();
        const bool isSameAccount =
            local.facebook_id == server.facebook_id || server.CheckLinkAccount(accountType, accountId);
        if (isSameAccount) AskWhichToKeep(reply->data, report, isQuiet);
        else report(true);
        return;
    }

    isCopyForeign_ = false;
    if (reply->result_code == kReplace) {
        Player().ResetPlayerData(*reply);
        SystemHelper::SetNewDeviceId(local.device_id);
    } else {
        if (!server.device_id.empty()) {
            TakeTypedName(local, server);
            Adopt(local, server);
        }
        if (reply->is_new) ProcessNewUser();
    }
    report(true);
    MessageBus::Announce({MessageBusType::PlayerDataSyncFinished, {}});
    if (!reply->is_new) AddOldUserForDoubleExp();
}

void ProfileSync::CloseGate() {
    isCopyForeign_ = true;
    isReadySync_ = false;
}

engine::Task<> ProfileSync::AskWhichToKeep(Profile dataServer, Report report, bool isQuiet) {
    if (isQuiet) co_await engine::Until([this, login = login_] { return login != login_ || QuietScreen::IsHome(); });
    const auto choose = [this, dataServer, report](bool isUsingServer) {
        ProgressConflictData(dataServer, Player().GetPlayerData(), isUsingServer, report);
    };
    const PopupAnswer answer = co_await SV_Root::Instance().LoadPopup(PopupID::NewConflictDataPopup,
                                                                      ConflictDataHandle{dataServer, choose}, false);
    if (answer != PopupAnswer::Refused) co_return;
    isCopyForeign_ = false;  // the next login asks again
    report(false);
}

bool ProfileSync::isDataSame(PlayerDataModel& local, PlayerDataModel& server) {
    const AccountSaves ours = AccountSaves::Of(local), theirs = AccountSaves::Of(server);
    return local.coin == server.coin && local.ruby == server.ruby && local.GetTotalCrown() == server.GetTotalCrown() &&
           ours.Gained() == theirs.Gained() && ours.Balances() == theirs.Balances();
}

bool ProfileSync::HoldsMore(PlayerDataModel& copy, PlayerDataModel& than) {
    const auto ours = ProgressOf(than);
    return std::ranges::any_of(ProgressOf(copy), [&](const auto& gained) {
        const auto own = ours.find(gained.first);
        return gained.second > (own == ours.end() ? 0 : own->second);
    });
}

void ProfileSync::ProgressConflictData(Profile dataServer, PlayerDataModel& datalocal, bool isUsingServer,
                                       const Report& callback) {
    isCopyForeign_ = false;
    if (isUsingServer) {
        SystemHelper::SetNewDeviceId(datalocal.device_id);  // first: `datalocal` ends when it is replaced
        Player().SetDataFromServer(std::move(dataServer));
        Player().ForceSaveButNotNeedSync();
    } else {
        Adopt(datalocal, *dataServer);
    }
    if (callback) callback(true);
    if (isUsingServer) AddOldUserForDoubleExp();
    else UploadDataToParse();
    MessageBus::Announce({MessageBusType::PlayerDataSyncFinished, {}});
}

void ProfileSync::ProcessNewUser() {
    MessageBus::Announce({MessageBusType::LogedinFBIsNew, {}});
    LogActionService::Instance().logRubyReceive(ConfigManager::Instance().GameConfigs().REWARD_FIRST_TIME_LOGIN,
                                                RubyReceiveType::From_Login_Facebook);
    engine::ThePreferences().SetInt("PREF_IS_OLD_USER", 0);
}

// The one-time offer of double experience is for new players only.
void ProfileSync::AddOldUserForDoubleExp() {
    constexpr const char *kOffered = "DOUBLE_EXP_MAR1", *kOfferedAt = "CACHE_DOUBLE_EXP_MAR1";
    engine::Preferences& preferences = engine::ThePreferences();
    if (preferences.Int(kOffered) == 0) {
        Player().UpdateStateDailyRewardAds(false);
        preferences.SetInt(kOffered, 1);
    }
    if (!preferences.Text(kOfferedAt).empty()) preferences.SetText(kOfferedAt, "");
    preferences.Save();
}

void ProfileSync::LoadingScreen(bool isActive) {
    SceneManager::SetLoadingVisible(
        isActive, isActive ? ConfigManager::Instance().GameConfigsFrb().globalConfig.timeoutLogin : 0);
}

void ProfileSync::ShowPopupLoginParseFail(const std::string& message) {
    AnalyticsHelper::LogFBLoginFailed();
    LoadingScreen(false);
    MessagePopup::MessagePopupData notice;
    notice.type = MessagePopup::MessagePopupType::Ok;
    notice.title = LocalizationData::Get("325");
    notice.content = message;
    SceneManager::OpenPopup(Scenes::MessagePopup, notice);
}

// --- uploads

// A copy that has a song's stars also has their pay: whoever loses the phone in between loses neither or both. And not
// during a song: it takes a while to write out a long profile.
void ProfileSync::SyncLocalData() {
    if (isReadySync_ && !std::exchange(isUploadDue_, true)) UploadSoon();
}
engine::Task<> ProfileSync::UploadSoon() {
    co_await engine::RealSeconds(kUploadDelay);
    co_await engine::Until(
        [] { return !GlobalService::Instance().IsPlayingScene() && !IsPayOwed() && DeviceUtils::HasInternet(); });
    if (std::exchange(isUploadDue_, false) && isReadySync_) UploadDataToParse();
}
void ProfileSync::SyncBeforePause() {
    const bool isDue = isUploadDue_ || Player().GetPlayerData().is_need_sync;
    if (!isDue || !isReadySync_ || IsPayOwed() || !DeviceUtils::HasInternet()) return;
    isUploadDue_ = false;
    UploadDataToParse();
}

// A login may bring another profile, to which the reply does not belong.
void ProfileSync::UploadDataToParse() {
    Player().GetPlayerData().is_need_sync = false;
    SyncNewDataToServer([this, login = login_](const CloudLoginResult* reply) {
        if (login == login_) ApplyUploadReply(reply);
    });
}

void ProfileSync::ApplyUploadReply(const CloudLoginResult* reply) {
    if (reply && reply->server_time > 0) {
        GlobalService::Instance().SaveCurrentTimeServer(reply->server_time);
        GlobalService::Instance().SetSynced();
    }
    if (!reply || reply->result_code <= 0 || !reply->data) {  // the next change or pause tries again
        Player().GetPlayerData().is_need_sync = true;
        return;
    }
    if (reply->result_code == kMayDiffer) {  // another phone has used the account: the next login asks
        isReadySync_ = false;
        return;
    }
    LogActionService::Instance().ResetLogModel();
    if (reply->result_code != kTaken && reply->result_code != kReplace) return;
    PlayerDataModel& local = Player().GetPlayerData();
    local.index_update = reply->data->index_update;
    if (reply->result_code == kReplace) TakeBalances(local, *reply->data);
    const bool hasChangedSince = local.is_need_sync;
    Player().ForceSaveButNotNeedSync();
    local.is_need_sync = hasChangedSince;
}

void ProfileSync::SyncNewDataToServer(Reply callback) {
    Send("UpdateUserData", Normalised(TextOf(Player().GetPlayerData())),
         [callback = std::move(callback)](bool, const CloudLoginResult* reply) { callback(reply); });
}

}  // namespace game
