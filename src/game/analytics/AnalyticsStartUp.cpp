// Starts the outside services, and logs what belongs to a start.
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/time/Task.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/FacadeState.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/app/boot/CMPWrapper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/SDKLogger.h"
#include "game/sdk/inhouse/TovAnalyticsManager.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

const GameConfigFirebase& Remote() { return ConfigManager::Instance().GameConfigsFrb(); }
// The first text wins unless it is empty, so the values in GameInfo go before the remote defaults,
// which serve only as a fallback.
std::string Either(std::string first, const std::string& second) { return first.empty() ? second : first; }

// Runs in a fixed order: the keys are handed over, consent is waited for where it is required, the
// list of allowed events is read, and only then is the service started.
engine::Task<> InitAppsFlyer() {
    const GameInfo& info = Singleton::GameInfo();
    platform::AttributionKit::Initialize(
        Either(info.AppsFlyerDevKey(), Remote().defaultConfig.APPSFLYER_DEV_KEY_ANDROID),
        Either(info.AppsFlyerAppId(), Remote().defaultConfig.APPSFLYER_PACKAGE_NAME));
    // Where privacy options are required, the coroutine is suspended here until the consent check
    // has passed. Initialize awaits this task, so the in-house analytics and the device event wait
    // as well.
    if (CMPWrapper::isPrivacyOptionsRequired()) {
        CMPWrapper::Instance().TryLoadConsentForm();
        co_await engine::Until([] { return CMPWrapper::Instance().ConsentCheckPassed(); });
    }
    // Read before Start, so that the list is in place when the service begins. If the file can't
    // be read the list stays absent, which lets every event name through.
    TheFacade().attributionAllowList = AppsFlyerAnalyticConfig::Load();
    platform::AttributionKit::Start(&AppsFlyerCallback::onConversionDataSuccess,
                                    &AppsFlyerCallback::onConversionDataFail);
    SDKLogger::ShowLog("AppsFlyerSDK",
                       {std::string("Version: ") + platform::AttributionKit::kVersion, "status: success"});
    // Set after Start, so the flag still reads false while consent is pending.
    TheFacade().userAppsFlyer = true;
}

// The profile is loaded by then.
engine::Task<> SendProfileUserTovAnalytic() {
    co_await engine::Seconds(8);
    PlayerDataService& service = PlayerDataService::Instance();
    // The wait alone is not relied on: if the player data is not ready after the eight seconds,
    // the profile still goes out, with country and level as empty texts.
    const PlayerDataModel* player = service.IsInit() ? &service.GetPlayerData() : nullptr;
    TovAnalyticsManager::SendProfile("", {{"facebook_id", ""},
                                          {"country", player ? player->country : ""},
                                          {"level", player ? std::to_string(player->Level()) : ""}});
}

}  // namespace

engine::Task<> AnalyticsHelper::Initialize() {
    if (Remote().ENABLE_APPFLYER) {
        co_await InitAppsFlyer();
        // The install id is attached as a user property only after the start above has finished,
        // consent included.
        MyFireBaseAnalytic::Instance().SegmentProperties("appsflyer_id", platform::AttributionKit::InstallId());
    }
    TovAnalyticsManager& inHouse = TovAnalyticsManager::Instance();
    inHouse.Enabled = ConfigManager::Instance().GameConfigs().ENABLE_TOVANALYTIC;
    if (inHouse.Enabled) {
        const engine::Settings& settings = engine::TheSettings();
        inHouse.Set(settings.Text("analytics.server"), settings.Text("analytics.app_key"), 60, 10, 1024, 5);
        // Not awaited, so the delay inside it does not hold up the device event below.
        SendProfileUserTovAnalytic();
    }
    const engine::Device& device = engine::TheDevice();
    LogPairs("event_device_system_info",
             {{"cpu_count", device.processors}, {"cpu_frequency", device.processorMegahertz}, {"ram", device.memory}});
}

// With the attribution service switched off there is no install id, and the player's device id
// stands in for it. The switch is the same one that Initialize checks.
std::string AnalyticsHelper::GetAppsFlyerId() {
    if (Remote().ENABLE_APPFLYER) return platform::AttributionKit::InstallId();
    return PlayerDataService::Instance().GetPlayerData().device_id;
}

void AnalyticsHelper::InitializeTapStream() {
    const GameConfigModel& config = ConfigManager::Instance().GameConfigs();
    if (!config.enableTapStream) return;
    platform::InstallTracker::Create(config.tapStreamAccountName, config.tapStreamSDKSecret);
    // Set only after the tracker has been created, so it stays false when the config leaves
    // TapStream off.
    TheFacade().hasInstallTracker = true;
    LogV2::Log("Init TapStream");
}

// This and the three methods below are gates around the analytics service: when
// useFirebaseAnalytics is false they do nothing, so callers need not check it themselves.
void AnalyticsHelper::InitFirebaseSegment() {
    if (TheFacade().useFirebaseAnalytics) MyFireBaseAnalytic::Instance().InitialSegmentInGame();
}
void AnalyticsHelper::AddFirebaseUserProperties(Text name, Text value) {
    if (TheFacade().useFirebaseAnalytics) MyFireBaseAnalytic::Instance().SegmentProperties(name, value);
}
void AnalyticsHelper::AddFirebaseSegmentTimeStart() {
    if (TheFacade().useFirebaseAnalytics) MyFireBaseAnalytic::Instance().SegmentTimePlayStart();
}
void AnalyticsHelper::AddFirebaseSegmentTimeEnd() {
    if (TheFacade().useFirebaseAnalytics) MyFireBaseAnalytic::Instance().SegmentTimePlayEnd();
}

void AnalyticsHelper::LogEnterExperiment() {
    const VariantInfoConfig& variant = Remote().variant_info;
    // An empty variant name is logged as the text "Null", while the id is sent as it is.
    LogAnalyticDic("enter_experiment",
                   {{"variante_name", Either(variant.VariantName, "Null")}, {"variant_id", variant.Variant}});
}
void AnalyticsHelper::LogNewUserInstallation(Text appsflyerId, Text mediaSource, Text installTime, Text afMessage) {
    LogPairs("new_user_installation", {{"appsflyer_id", appsflyerId},
                                       {"media_source", mediaSource},
                                       {"install_time", installTime},
                                       {"af_message", afMessage}});
}

}  // namespace game
