/*
 * Handles the answers of the attribution service. A successful answer is parsed into parameters,
 * its campaign is stored in the preferences and passed to the analytics service, its status goes
 * to the event gateway, and the new install is logged if the preferences do not yet say that it
 * was. A failed or unreadable answer is logged as a failure and changes nothing else. The event
 * list and the song id middleware at the end stand apart from this path.
 */
#include "game/analytics/Attribution.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/services/EventGateway.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

constexpr const char* PREF_NEW_USER_INSTALLATION = "PREF_NEW_USER_INSTALLATION";

// A missing key and a key with an empty value, such as a JSON null, both give nothing. An empty
// text counts as present.
std::optional<std::string> Present(const AnalyticsParameters& data, std::string_view key) {
    const engine::Any* value = data.Find(key);
    return value && *value ? std::optional(TextOf(*value)) : std::nullopt;
}

void LogOutcome(const char* response, const std::string& campaign) {
    AnalyticsHelper::LogPairs("af_info", {{"response", response}, {"campaign", campaign}});
}

void KeepCampaign(const AnalyticsParameters& data) {
    engine::Preferences& preferences = engine::ThePreferences();
    MyFireBaseAnalytic& service = MyFireBaseAnalytic::Instance();
    const auto campaign = Present(data, "campaign");
    auto id = Present(data, "campaign_id");
    // The second key is tried only when the first is absent, so a "campaign_id" that holds an
    // empty text is still taken.
    if (!id) id = Present(data, "af_c_id");
    if (id) preferences.SetText("TRACKING_REFERER_CAMPAIGN_ID", *id);
    if (campaign) {
        preferences.SetText("REFERER_CAMPAIGN", *campaign);
        service.SegmentProperties("campaign", *campaign);
    }
    if (id.value_or("").empty() && campaign.value_or("").empty()) return;
    // A campaign "spring" with the id 42 gives "c=spring;id=42", and the id alone gives
    // "c=;id=42".
    service.SegmentProperties("af_info", "c=" + campaign.value_or("") + ";id=" + id.value_or(""));
    preferences.Save();
}

}  // namespace

void AppsFlyerCallback::onConversionDataSuccess(const std::string& json) {
    LogV2::Log("didReceiveConversionData", json);
    const std::optional<AnalyticsParameters> data = ParseParameters(json);
    if (!data) return LogOutcome("fail", "");
    const auto text = [&](std::string_view key) { return Present(*data, key).value_or(""); };
    LogOutcome("success", text("campaign"));
    KeepCampaign(*data);
    EventGateway* gateway = TovSDK::GetService<EventGateway>();
    if (gateway && data->Has("af_status")) gateway->SetInstallSource(text("af_status"));

    // The service can answer again at later starts, so this flag in the preferences keeps the
    // install from being logged twice. A failed answer does not set it, so a later success still
    // logs the install.
    if (engine::ThePreferences().Bool(PREF_NEW_USER_INSTALLATION)) return;
    AnalyticsHelper::LogNewUserInstallation(platform::AttributionKit::InstallId(), text("af_status"),
                                            text("install_time"), text("af_message"));
    engine::ThePreferences().SetBool(PREF_NEW_USER_INSTALLATION, true);
    engine::ThePreferences().Save();
}

void AppsFlyerCallback::onConversionDataFail(const std::string& error) {
    LogV2::Log("didReceiveConversionDataWithError", error);
    LogOutcome("fail", "");
}

void AppsFlyerCallback::onAppOpenAttribution(const std::string& json) { LogV2::Log("onAppOpenAttribution", json); }
void AppsFlyerCallback::onAppOpenAttributionFailure(const std::string& error) {
    LogV2::Log("onAppOpenAttributionFailure", error);
}

std::optional<AppsFlyerAnalyticConfig> AppsFlyerAnalyticConfig::Load() {
    const auto text = engine::TheResources().Read("config/attribution", ".json");
    AppsFlyerAnalyticConfig config;
    // ReadJson gives an empty result when all went well. A missing or faulty file gives no config,
    // which lets every name pass, unlike a config with an empty list, which matches none.
    return text && engine::ReadJson(config, *text).empty() ? std::optional(config) : std::nullopt;
}

void SongAnalyticMiddleware::Process(const std::string&, AnalyticsParameters& parameters) {
    engine::Any* id = parameters.Find("song_id");
    // Rewritten in place, so a song id of 17 becomes the text "17". An empty value is left alone.
    if (id && *id) *id = TextOf(*id);
}

}  // namespace game
