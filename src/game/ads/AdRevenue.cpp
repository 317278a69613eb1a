#include "game/ads/AdRevenue.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/database/SQLiteTableEvent.h"
#include "game/sdk/playback/Session.h"
#include "game/songs/ConfigSongDataItem.h"
#include "platform/ads/AdNetwork.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

using platform::AnalyticsKit;
using platform::AttributionKit;
using Texts = AttributionKit::Values;

constexpr const char *kCurrency = "USD", *kAppOpenPlatform = "googleAdMob";

std::string DeviceId() { return engine::ThePreferences().Text("tov_device_id"); }

Texts SongParameters(std::string_view adUnit) {
    const bool isRewarded = adUnit == platform::AdUnitName(platform::AdKind::Rewarded);
    if (!isRewarded && adUnit != platform::AdUnitName(platform::AdKind::Interstitial)) return {};
    Texts texts{{"song_session_id", AdRevenue::SongSessionId(!isRewarded)}};
    if (isRewarded && AdHelper::Instance().typeReward == TypeReward::SongPackReward) {
        PlayerDataService& player = PlayerDataService::Instance();
        texts.insert(texts.end(), {{"song_name", player.SongNameUnlockTracking()},
                                   {"song_id", player.SongIdUnlockTracking()},
                                   {"reward", player.NumSongUnlockTracking()}});
        return texts;
    }
    GlobalService& global = GlobalService::Instance();
    const SongPtr song = global.rewardedSongData ? global.rewardedSongData : global.CurrentSongPlay();
    texts.insert(texts.end(), {{"song_name", song ? song->songName : ""}, {"song_id", song ? song->IdToString() : ""}});
    if (isRewarded) texts.emplace_back("reward", AdHelper::Instance().currentVideoAdReward);
    return texts;
}

void Send(AnalyticsKit::Parameters analytics, Texts& attribution, const Texts& common) {
    analytics.insert(analytics.end(), common.begin(), common.end());
    attribution.insert(attribution.end(), common.begin(), common.end());
    for (const char* event : {"ad_impression", "ad_impression_tov"}) AnalyticsKit::LogEvent(event, analytics);
    AttributionKit::SendEvent("af_ad_revenue", attribution);
    AttributionKit::SendEvent("ad_impression", attribution);
}

}  // namespace

std::string AdRevenue::SongSessionId(bool orPrevious) {
    const GlobalService& global = GlobalService::Instance();
    const auto& current = global.CurrentSessionSongPlay();
    const auto& session = current || !orPrevious ? current : global.previousSessionSongPlay;
    return session ? session->GUID : "";
}

void AdRevenue::ReportMediated(const platform::AdImpression& impression) {
    if (!impression.revenue) return;
    const std::string installId = AttributionKit::InstallId();
    Texts attribution{{"ad_unit_name", impression.instanceName},
                      {"appsflyerid", installId},
                      {"tov_device_id", DeviceId()},
                      {"monetizationNetwork", impression.adNetwork},
                      {"mediationNetwork", "AppsFlyerAdRevenueMediationNetworkTypeIronSource"},
                      {"eventRevenue", engine::FormatNumber(*impression.revenue)},
                      {"revenueCurrency", kCurrency},
                      {"ad_placement", impression.adUnit}};
    Send({{"ad_platform", "ironSource"},
          {"ad_source", impression.adNetwork},
          {"ad_unit_name", impression.instanceName},
          {"ad_unit_id", impression.instanceId},
          {"ad_format", impression.adUnit},
          {"currency", kCurrency},
          {"value", *impression.revenue},
          {"appsflyerid", installId},
          {"tov_device_id", DeviceId()},
          {"ad_placement", impression.adUnit}},
         attribution, SongParameters(impression.adUnit));
}

void AdRevenue::ReportAppOpen(const platform::AdImpression& impression, const char* format, const char* placement,
                              bool isNetworkFormat) {
    const double revenue = impression.revenue.value_or(0);
    const std::string installId = AttributionKit::InstallId();
    Texts attribution{{"appsflyerid", installId},
                      {"tov_device_id", DeviceId()},
                      {"monetizationNetwork", kAppOpenPlatform},
                      {"mediationNetwork", "AppsFlyerAdRevenueMediationNetworkTypeGoogleAdMob"},
                      {"eventRevenue", engine::FormatNumber(revenue)},
                      {"revenueCurrency", kCurrency},
                      {"ad_placement", placement},
                      {"ad_unit_name", placement}};
    Send({{"appsflyerid", installId},
          {"ad_unit_name", format},
          {"ad_platform", kAppOpenPlatform},
          {"ad_format", format},
          {"currency", kCurrency},
          {"value", revenue},
          {"ad_placement", format}},
         attribution, isNetworkFormat ? Texts{{"ad_unit_id", impression.instanceId}} : Texts());
    if (!isNetworkFormat) return;
    AnalyticsParameters stored;
    for (const auto& [key, value] : attribution) stored[key] = value;
    SQLiteTableEvent::Insert("ad_impression", std::move(stored));
    AnalyticsHelper::Check10AdsCondition();
}

}  // namespace game
