#include "game/app/boot/PhoneBridges.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/time/MainQueue.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "platform/social/SocialKit.h"
#include "platform/storage/Storage.h"

namespace game {

using platform::SocialKit;

engine::Task<> FacebookSDKHelper::Initialize() {
    const std::string appId = Singleton::GameInfo().FacebookAppID();
    if (appId.empty()) co_return;
    LogV2::Log("Initializing <b>Facebook SDK...</b>");
    if (!SocialKit::IsInitialized()) {
        co_await SocialKit::Init(&FacebookSDKHelper::OnHideGame);
        if (!SocialKit::IsInitialized()) {
            co_return LogV2::LogWarning("<b><color=#DB3333>FAILED</color></b> to Initialize the Facebook SDK");
        }
        LogV2::Log("Facebook SDK initialization <b><color=#64AE20>COMPLETE!</color></b>\nApp ID: " + appId);
    }
    SocialKit::LogAppEvent("activate_app");
}

void FacebookSDKHelper::OnHideGame(bool isGameShown) { engine::TheClock().scale = isGameShown ? 1 : 0; }
void FacebookSDKHelper::LogExampleEvent(int levelNumber) {
    SocialKit::LogAppEvent("example_level_event fb_level=" + std::to_string(levelNumber));
}

void UniAndroidPermission::OnCreated() {
    const engine::Device& phone = engine::TheDevice();
    if (!phone.installSource.empty()) ReferrerSourceTracking(phone.installSource);
    if (!phone.campaign.empty()) ReferrerCampaignTracking(phone.campaign);
}

bool UniAndroidPermission::IsPermitted() const {
    constexpr const char* CHECK_PERMISSION_OFF = "CHECK_PERMISSION_OFF";
    engine::Preferences& preferences = engine::ThePreferences();
    if (!ConfigManager::Instance().GameConfigsFrb().globalConfig.OnPermissionPopup) {
        preferences.SetInt(CHECK_PERMISSION_OFF, 1);
    }
    return preferences.Int(CHECK_PERMISSION_OFF) == 1 || isCheckedPermission || HasPermissionUserRequest();
}

bool UniAndroidPermission::HasPermissionUserRequest() const {
    return platform::Storage::CheckPermission() == platform::Storage::Granted;
}

void UniAndroidPermission::RequestPremission(const Permissions& wanted,
                                             engine::Delegate<void(const std::string&)> callback) {
    isCheckedPermission = true;
    permitCallBack = std::move(callback);
    engine::TheJournal().Note("permission", GetPermittionStr(wanted));
    const auto answered = [&queue = engine::TheMainQueue()](int answer) {
        using enum ResultCodePermission;
        const ResultCodePermission result = answer == platform::Storage::Granted     ? USER_RESPONSE_YES
                                            : answer == platform::Storage::ShouldAsk ? USER_RESPONSE_NO
                                                                                     : NEVER_ASK_ACTIVATED;
        queue.Post([result] { Instance().RequestPermissionResult(engine::KeyToText(result)); });
    };
    platform::Storage::RequestPermission(platform::Storage::CheckPermission(), answered);
}

std::string UniAndroidPermission::GetPermittionStr(const Permissions& list) {
    std::vector<std::string> names;
    for (const AndroidPermission one : list) names.push_back("android.permission." + engine::KeyToText(one));
    return engine::Join(names, "-");
}

void UniAndroidPermission::RequestPermissionResult(const std::string& result) {
    if (const auto callback = std::exchange(permitCallBack, {})) callback(result);
}

void UniAndroidPermission::ReferrerSourceTracking(const std::string& source) {
    engine::ThePreferences().SetText("REFERER_SOURCE", source);
    LogV2::Log(source);
}

void UniAndroidPermission::ReferrerCampaignTracking(const std::string& campaign) {
    engine::ThePreferences().SetText("REFERER_CAMPAIGN", campaign);
    LogV2::Log(campaign);
}

bool PasscodeBridge::IsTouchIDSetup() { return engine::TheSettings().Text("passcode", "none") != "none"; }

engine::Task<> PasscodeBridge::EvaluatePolicy() {
    co_await engine::NextFrame();
    const bool isEntered = engine::TheSettings().Text("passcode") == "entered";
    if (onEvaluatePolicyFinished)
        onEvaluatePolicyFinished(isEntered ? SUCCESS : IsTouchIDSetup() ? CANCELED : PASSCODE_NOT_SET);
}

}  // namespace game
