#include "game/social/account/SignIn.h"

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultSceneController.h"
#include "game/sdk/services/TovPassport.h"
#include "game/sdk/services/TovSDK.h"
#include "game/social/ParseCloudClient.h"
#include "game/social/SocialHelpers.h"
#include "game/social/account/SignInSheet.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using enum MessageBusType;
namespace {

using engine::ThePreferences;

// The sign-in has succeeded. Only now does the account stay linked over a restart.
void OnSynced() {
    ThePreferences().Delete(kSignInUnderWay);
    ThePreferences().Save();
    PlayerDataService::Instance().ForceSave(true);
    MessageBus::Announce({LogedIntoServer, {}});
    GlobalService::Instance().ReadyForSync(false);
    GlobalService::Instance().SyncLocalData();
}

void OnLoginEnded(bool success, const std::string& accountType) {
    if (!success) {
        SignIn::Fail();
        return GlobalService::ShowPopupLoginParseFail(LocalizationData::Get("402"));
    }
    OnSynced();
    if (accountType == SignInWithAppleHelper::ACCOUNT_TYPE)
        AnalyticsHelper::LogNormalAnalytic("Apple_login_successful");
    else AnalyticsHelper::LogFBLoginSuccess();
    LevelRankingService::Instance().LoadPlayerMe();
    LevelRankingService::Instance().RetryInitFriendData();
}

// Logs in at the start, or as soon as there is a network, and again when another phone has used the account.
engine::Task<> StaySignedIn() {
    constexpr double kRest = 30;  // seconds between two tries
    const auto isDue = [] {
        const GlobalService& session = GlobalService::Instance();
        return IsSignedIn() && session.IsLoginDue() && !session.IsPlayingScene() && DeviceUtils::HasInternet();
    };
    const auto onEnded = [](bool success) {
        if (success) OnSynced();
    };
    for (;; co_await engine::RealSeconds(kRest)) {
        co_await engine::Until(isDue);
        GlobalService::Instance().LoginAndSync("facebook", TheProfile().facebook_id, onEnded, true);
    }
}

engine::Task<std::optional<CloudResultData>> CallAboutLink(std::string function, std::string parameters) {
    if (!DeviceUtils::HasInternet()) co_return std::nullopt;
    try {
        const CloudResultData reply =
            co_await ParseCloudClient::Instance().CallCloudFunctionAsync(function, parameters);
        if (reply.code == 0) co_return reply;
        LogV2::Log("[Apple] Link account error: " + reply.error);
    } catch (const std::runtime_error& error) {
        LogV2::Log(std::string("[Apple] Link account error: ") + error.what());
    }
    co_return std::nullopt;
}

}  // namespace

void SignIn::Begin(const std::string& location) {
    AnalyticsHelper::LogFBLoginClick(location);
    if (DeviceUtils::HasInternet()) {
        SV_Root::Instance().LoadPopupClean("SignInSheet", {}, false, 0);
    } else {
        AnalyticsHelper::LogFBLoginFailed();
        TellOffline();
    }
}

void SignIn::With(const AccountInfo& account) {
    ThePreferences().SetInt(kSignInUnderWay, 1);
    ThePreferences().Save();
    PlayerDataService::Instance().LinkFacebook(
        {{"id", account.account_id}, {"name", account.name}, {"email", account.email}});
    MessageBus::Announce({FinishGetInfoFacebook, {}});
    GlobalService::Instance().LoginAndSync(account.type, account.account_id,
                                           [type = account.type](bool success) { OnLoginEnded(success, type); });
}

void SignIn::Resume() {
    if (ThePreferences().Bool(kSignInUnderWay)) Fail();  // the last run ended before the answer
    StaySignedIn();
}

void SignIn::Fail() {
    PlayerDataService::Instance().UnlinkFacebook();
    PlayerDataService::Instance().ForceSave(true);  // at once: after a kill the account must not be back
    LevelRankingService::Instance().Forget();
    ThePreferences().Delete(kSignInUnderWay);
    ThePreferences().Save();
    MessageBus::Announce({FacebookLoginFailed, {}});
}

void SignInWithAppleHelper::OnLogin(const Result& result) {
    if (!result.error.empty()) return LogV2::Log("Errors occurred: " + result.error);
    userCredentialState = CredentialState::Authorized;
    userInfo.type = ACCOUNT_TYPE;
    userInfo.account_id = result.userId;
    if (!result.displayName.empty()) userInfo.name = result.displayName;
    if (!result.email.empty()) userInfo.email = result.email;
    engine::ThePreferences().SetText("apple_user_id", FileUtilities::JsonSerialize(userInfo));
    engine::ThePreferences().Save();
    AccountInfo account = userInfo;
    if (account.name.empty()) account.name = TheProfile().username;
    SignIn::With(account);
    OnLoggedIn(true);
    if (TovPassport* passport = TovSDK::GetService<TovPassport>()) passport->LoginWithApple(result.identityToken);
}

void SignInWithAppleHelper::OnCredentialState(CredentialState state, const std::string& error) {
    userCredentialState = state;
    const std::string name = std::to_string(static_cast<int>(state));
    if (state != CredentialState::Authorized) LogV2::Log("[Apple] userCredentialState: " + name + " ------> Logout!");
    LogV2::Log("[Apple] User credential state is: " + name);
    if (!error.empty()) LogV2::Log("[Apple] Errors occurred: " + error);
}

engine::Task<bool> SignInWithAppleHelper::CheckAndLinkAccount() {
    bool isLinked = false;
    if (IsSignedIn() && !userInfo.account_id.empty()) {
        const auto known =
            co_await RequestCheckLinkedAccount(TheProfile().facebook_id, userInfo.account_id, ACCOUNT_TYPE);
        isLinked = known && std::ranges::count(known->data, userInfo.account_id, &AccountInfo::account_id) > 0;
        if (known && !isLinked) isLinked = co_await RequestLinkApple();
    }
    MessageBus::Announce({LinkAccountChanged, {}});
    co_return isLinked;
}

engine::Task<std::optional<LinkAccountResult>> SignInWithAppleHelper::RequestCheckLinkedAccount(
    std::string facebookId, std::string accountId, std::string accountType) {
    const engine::Json parameters{
        {"facebook_id", facebookId}, {"account_id", accountId}, {"account_type", accountType}};
    const auto reply = co_await CallAboutLink("CheckLinkedAccount2", parameters.dump());
    if (!reply) co_return std::nullopt;
    const auto linked = reply->As<LinkAccountResult>();
    co_return linked ? *linked : LinkAccountResult();
}

engine::Task<bool> SignInWithAppleHelper::RequestLinkApple() const {
    const engine::Json parameters{{"facebook_id", TheProfile().facebook_id},
                                  {"account_info", FileUtilities::JsonSerialize(userInfo)},
                                  {"account_type", "facebook"}};
    const bool isLinked = (co_await CallAboutLink("LinkAccount", parameters.dump())).has_value();
    if (isLinked) LogV2::Log("[Apple] Link account success!");
    co_return isLinked;
}

}  // namespace game
