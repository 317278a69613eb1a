#include "game/ads/AdsAnalyticsHelper.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/ads/AdHelper.h"
#include "game/ads/AdRevenue.h"
#include "game/ads/mediation/AdManager.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/SceneLocationName.h"
#include "game/app/SceneManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/Contains.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/kit/utilities/Guid.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ShopData.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

using enum AdsEventType;
using Pairs = AnalyticsParameters;
using Analytics = AnalyticsHelper;

constexpr const char *kInterCategory = "af_interstitial_ads", *kVideoCategory = "af_video_reward_ads";
constexpr const char *kShopPlacement = "shop", *kPackPlacement = "songpack_reward";
constexpr int kNumberedShows = 16;

// ---------------------------------------------------------------- parameters

Pairs operator+(Pairs first, const Pairs& second) {
    for (const auto& [key, value] : second) first[key] = value;
    return first;
}

std::string OnlineStatus() { return DeviceUtils::HasInternet() ? "online" : "offline"; }
std::string Country() { return GeoLocationManager::Instance().GetCountryCode(); }
engine::Any NetworkOf(const AdsEvent& event) { return event.adsNetworkId.empty() ? engine::Any() : event.adsNetworkId; }
bool IsReviving() { return SceneManager::Instance().SceneLocation == SceneLocationForAnalytics::revive; }

Pairs At(std::string location) { return {{"connection", OnlineStatus()}, {"location", std::move(location)}}; }
Pairs AtScene() { return At(SceneLocationName()); }
Pairs Counted(const std::string& event) { return {{"accumulated_count", Analytics::NextCount(event)}}; }
Pairs Source(const AdsEvent& event) { return {{"ad_source", event.adSource}}; }
Pairs ShopSelection(int moreProgress) {
    const CosmeticShop::Item& item = CosmeticShop::currentSelectedItem();
    if (!item) return {};
    const float progress =
        static_cast<float>(CosmeticShop::Data().GetItemProgress(item->id)) + static_cast<float>(moreProgress);
    return {{"unlock_cost", item->amount}, {"unlock_progress", progress}, {"cosmetic_id", item->id}};
}

Pairs SessionPairs(bool orPrevious) { return {{"song_session_id", AdRevenue::SongSessionId(orPrevious)}}; }

Pairs Song(const SongPtr& song, const Pairs& beforeUnlockType = {}) {
    return Pairs{{"song_zrm_id", ""}, {"song_name", song ? song->songName : ""}} + beforeUnlockType +
           Pairs{{"song_unlock_type", song ? Analytics::ConvertSongUnlockType(*song) : ""}};
}

int Advance(const std::string& key, int first = 0) {
    const int count = engine::ThePreferences().Int(key, first) + 1;
    engine::ThePreferences().SetInt(key, count);
    engine::ThePreferences().Save();
    return count;
}

// ---------------------------------------------------------------- log paths

void LogStatus(const char* category, const char* status, const std::string& network) {
    Pairs values{{"af_country", Country()}};
    if (!network.empty()) values["af_content"] = network == "IronSource" ? "ironsrc" : engine::ToLower(network);
    values["af_status"] = status;
    Analytics::LogAFAnalyticDic(category, values);
}

void LogSeen(const char* property, const char* event, int count) {
    Analytics::AddFirebaseUserProperties(property, std::to_string(count));
    Analytics::LogAFAnalyticDic(event, {{"af_quantity", std::to_string(count)}, {"af_country", Country()}});
}

void Reward_LogEvent(const AdsEvent& event, const std::string& name, const char* status, Pairs pairs,
                     const char* category = kVideoCategory) {
    if (engine::Any* location = pairs.Find("location")) {
        if (pairs.Or("reward", {}).Or<std::string>("") == "multi_revive") *location = event.placementId;
        if (location->Or<std::string>("") == "revive") *location = "death_screen";
    }
    if (!event.placementId.empty()) pairs["from"] = event.placementId;
    pairs["adsid"] = NetworkOf(event);
    Analytics::LogPairs(name, std::move(pairs));
    LogStatus(category, status, event.adsNetworkId);
}

// ---------------------------------------------------------------- interstitial milestones

void CountInterstitialOpen() {
    const int count = Advance("COUNTADS");
    if (Contains(std::array{10, 20, 30, 50, 75, 100}, count)) {
        Analytics::LogAFAnalyticDic(fmt::format("Interstitial_Ads_{}", count));
    }
    if (count == 3) Analytics::LogAFAnalyticDic("full_ads_show_min_2");
    if (count == 4) Analytics::LogAFAnalyticDic("full_ads_show_min_3");
    LogActionService::Instance().LogUserShowFullScreenAds();
}

// ---------------------------------------------------------------- rewarded videos

// The parameters of a standardized video event, which differ by what the video is watched for.
Pairs VideoParameters(const AdsEvent& event, const std::string& name) {
    const Pairs count = Counted(name), reward{{"reward", AdHelper::Instance().currentVideoAdReward}};
    if (event.placementId == kPackPlacement) {
        PlayerDataService& player = PlayerDataService::Instance();
        return AtScene() + Pairs{{"reward", player.NumSongUnlockTracking()}} + count +
               Pairs{{"song_name", player.SongNameUnlockTracking()}, {"song_id", player.SongIdUnlockTracking()}};
    }
    if (event.placementId == kShopPlacement) {
        const Pairs item = ShopSelection(event.type == REWARD_ADS_REWARD_RECEIVED ? 1 : 0);
        if (event.type == REWARD_ADS_OPEN) return AtScene() + count + item + reward;
        return AtScene() + reward + (event.type == REWARD_ADS_SHOW_NOTREADY ? Pairs() : count) + item;
    }
    GlobalService& global = GlobalService::Instance();
    const bool namesSession = event.type != REWARD_ADS_CLICK && event.type != REWARD_ADS_REWARD_RECEIVED;
    const SongPtr song = global.rewardedSongData ? global.rewardedSongData : global.CurrentSongPlay();
    return AtScene() + count + Song(song, namesSession ? SessionPairs(false) : Pairs()) + reward;
}

void TrackVideoOpen(const AdsEvent& event) {
    const std::string& section = PlayerDataService::Instance().DiscoverySection;
    const Pairs base = (section.empty() ? Pairs() : Pairs{{"category", section}}) + Source(event);
    const Pairs own = VideoParameters(event, "videoads_show");
    Reward_LogEvent(event, "videoads_show", "ads_show", event.placementId == kPackPlacement ? own : base + own);
    if (IsReviving() && Advance("videoads_show_revive", 1) == 4)
        Analytics::LogAFAnalyticDic("videoads_show_revive_min2");
    if (const char* key = "accumulate_count_videoads_show"; engine::ThePreferences().Int(key) < kNumberedShows) {
        Reward_LogEvent(event, fmt::format("videoads_show_{}", Advance(key)), "ads_show", base);
    }
    LogActionService::Instance().LogVideoReward();

    const int count = Advance("INC_VIDEO_ADS");
    const std::string milestone = fmt::format("Video_Ads_{}", count);
    if (Contains(std::array{2, 3, 5, 10, 15, 20, 30}, count)) Analytics::LogPairs(milestone);
    if (Contains(std::array{5, 10, 15}, count))
        Analytics::LogAFAnalytic(milestone, "af_quantity", std::to_string(count));
    LogSeen("RAd", "af_video_reward_ads_seen", count);
    Analytics::LogNormalAnalytic("VideoAds_Show_total", "placement", event.placementId);
    AdHelper::FireEventCountImpTotal(true);
}

void TrackVideo(AdsEvent event) {
    const bool isForSong = event.placementId != kShopPlacement && event.placementId != kPackPlacement;
    const Pairs source = Source(event), timed = Pairs{{"duration", event.responseTime}} + source;
    const Pairs closed = source + Pairs{{"closed_by", event.closedBy}};
    const auto standard = [&](const char* name, const char* status, const Pairs& last, const char* category) {
        Reward_LogEvent(event, name, status, VideoParameters(event, name) + last, category);
    };
    SongPtr& rewardedSong = GlobalService::Instance().rewardedSongData;
    switch (event.type) {
        case REWARD_ADS_REQUEST:
            event.placementId.clear();
            return Reward_LogEvent(event, "VideoAds_Request", "ads_request_start", source);
        case REWARD_ADS_LOAD_SUCCESS:
            return Reward_LogEvent(event, "VideoAds_Request_Success", "ads_request_finish", timed);
        case REWARD_ADS_LOAD_FAILED:
            event.placementId.clear();
            return Reward_LogEvent(event, "VideoAds_Request_Failed", "ads_request_failed", timed);
        case REWARD_ADS_SHOW_READY: return Reward_LogEvent(event, "videoads_show_ready", "ads_show_ready", source);
        case REWARD_ADS_OPEN: return TrackVideoOpen(event);
        case REWARD_ADS_REWARD_RECEIVED: return standard("videoads_finish", "ads_finish", closed, kVideoCategory);
        case REWARD_ADS_CLICK:
            standard("videoads_click", "ads_inads_click", source,
                     isForSong ? "af_video_reward_inads_click" : kVideoCategory);
            return Analytics::LogEventWithNumber("videoads_click", "pref_videoads_inad_click",
                                                 GameConst::LOG_VIDEOADS_INAD_CLICK_LIST,
                                                 {{"from", event.placementId}, {"adsid", NetworkOf(event)}});
        case REWARD_ADS_SHOW_FAILED:
            standard("videoads_show_failed", "ads_error", source, kVideoCategory);
            return rewardedSong.reset();
        case REWARD_ADS_CLOSE:
            MessageBus::Announce({MessageBusType::RewardClose, {}});
            Reward_LogEvent(event, "VideoAds_Cancel", "ads_closed", closed);
            return rewardedSong.reset();
        case REWARD_ADS_SHOW_NOTREADY:
            event.adsNetworkId.clear();
            standard("videoads_show_notready", "ads_show_notready", source, kVideoCategory);
            if (isForSong) rewardedSong.reset();
            return;
        default: return;
    }
}

bool IsOverASecondSince(double& last) {
    const double now = engine::TheClock().Real();
    if (now - last <= 1) return false;
    last = now;
    return true;
}

AdsNetworkBase* ActiveNetwork() { return AdManager::Instance().AdProvider().AdsNetwork(); }

}  // namespace

std::string& AdsAnalyticsHelper::LastedFullAdsLocation() {
    static const engine::PerRun<std::string> location;
    return *location;
}

void AdsAnalyticsHelper::OnEnabled() {
    Listen(AdsV2::eventHook(), {this, &AdsAnalyticsHelper::HandleTrackingEvent});
    if (auto* network = ActiveNetwork())
        Listen(*network, network->OnBeforeAdsImpression, {this, &AdsAnalyticsHelper::OnBeforeAdsImpression});
}

void AdsAnalyticsHelper::OnBeforeAdsImpression(const std::string& adUnit,
                                               std::map<std::string, std::string>& parameters) {
    if (ActiveNetwork()->IsInterstitial(adUnit)) parameters["location"] = LastedFullAdsLocation();
}

void AdsAnalyticsHelper::HandleTrackingEvent(const AdsEvent& event) {
    const std::string kind = engine::KeyToText(event.type);
    GetWorld().Call(*this, "HandleTrackingEvent", [&] {  // a failure here must not reach the core
        if (kind.starts_with("INTER")) TrackInterstitial(event);
        else if (kind.starts_with("REWARD")) TrackVideo(event);
        else TrackBanner(event);
    });
}

void AdsAnalyticsHelper::Inter_LogEvent(const AdsEvent& event, const std::string& name, const char* status,
                                        Pairs pairs) {
    if (!loggedThisSession_.insert(name).second) return;
    pairs["From"] = NetworkOf(event);
    Analytics::LogPairs(name, std::move(pairs));
    LogStatus(kInterCategory, status, event.adsNetworkId);
}

void AdsAnalyticsHelper::TrackInterstitial(const AdsEvent& event) {
    const Pairs source = Source(event), adsSession{{"ads_session_id", interSessionId_}};
    const auto played = [] { return Song(GlobalService::Instance().CurrentSongPlay()); };
    const auto shown = [&](const char* name) { return At(LastedFullAdsLocation()) + Counted(name) + played(); };
    const auto logLoad = [&](const char* name, const Pairs& time) {
        Analytics::LogPairs(name, AtScene() + Counted(name) + Pairs{{"From", NetworkOf(event)}} + time +
                                      Pairs{{"Retry_Count", event.retryCount}} + source);
    };
    const auto logShow = [&](const char* name, const char* status, const Pairs& last) {
        Inter_LogEvent(event, name, status, shown(name) + last);
    };
    switch (event.type) {
        case INTER_REQUEST:
            LogStatus(kInterCategory, "ads_request", event.adsNetworkId);
            return logLoad("fullads_request", {});
        case INTER_LOAD_SUCCESS:
            logLoad("fullads_request_success", {{"Response_Time", event.responseTime}});
            return LogStatus(kInterCategory, "ads_request_success", event.adsNetworkId);
        case INTER_LOAD_FAILED: return logLoad("fullads_request_failed", {{"Response_Time", event.responseTime}});
        case INTER_SHOW_CALLED: interSessionId_ = NewGuid(); return loggedThisSession_.clear();
        case INTER_SHOW_READY: return Analytics::LogPairs("fullads_show_ready", shown("fullads_show_ready") + source);
        case INTER_SHOW_NOTREADY:
            return logShow("fullads_show_notready", "ads_show_notready", SessionPairs(true) + adsSession + source);
        case INTER_OPEN:
            CountInterstitialOpen();
            logShow("fullads_show", "ads_show", SessionPairs(true) + adsSession + source);
            Analytics::LogNormalAnalytic("FullAds_Show_total", "location", LastedFullAdsLocation());
            return AdHelper::FireEventCountImpTotal(false);
        case INTER_SHOW_SUCCESS:
        case INTER_CLOSE:
            LogSeen("FAd", "af_interstitial_ads_seen", Advance("INC_FULL_ADS"));
            return logShow("fullads_finish", "ads_finish",
                           source + (event.type == INTER_CLOSE ? Pairs{{"closed_by", event.closedBy}} : Pairs()));
        case INTER_SHOW_FAILED:
            Inter_LogEvent(event, "FullAds_Expired", "ads_expired", {{"status", OnlineStatus()}});
            return logShow("fullads_show_failed", "ads_show_fail",
                           SessionPairs(true) + Pairs{{"error_code", event.errorCode}} + adsSession);
        case INTER_SHOW_EXPIRED: return Inter_LogEvent(event, "FullAds_Show_Expired", "ads_show_expired", {});
        case INTER_SCHEDULE_CHECK_EXPIRED:
            return Inter_LogEvent(event, "FullAds_Schedule_Check_Expired", "ads_schedule_check_expired", {});
        case INTER_CLICK:
            LogActionService::Instance().LogUserClickAdsInstead();
            Inter_LogEvent(event, "fullads_click", "ads_click", AtScene() + Counted("fullads_click") + played());
            return Analytics::LogEventWithNumber("fullads_click", "pref_fullads_click_counter",
                                                 GameConst::LOG_ADS_CLICK_LIST, {{"From", NetworkOf(event)}});
        default: return;
    }
}

void AdsAnalyticsHelper::TrackBanner(const AdsEvent& event) {
    const Pairs network{{"adsid", NetworkOf(event)}}, status{{"status", OnlineStatus()}};
    const Pairs retried = network + Pairs{{"retry_count", event.retryCount}};
    switch (event.type) {
        case BANNERADS_REQUEST: return Analytics::LogPairs("bannerads_request", retried + status);
        case BANNERADS_REQUEST_FAILED:
            return Analytics::LogPairs("bannerads_request_failed",
                                       retried + Pairs{{"response_time", event.responseTime}} + status);
        case BANNERADS_REQUEST_SUCCESS:
            return Analytics::LogPairs("bannerads_request_success", Pairs{{"From", NetworkOf(event)},
                                                                          {"Retry_Count", event.retryCount},
                                                                          {"Response_Time", event.responseTime}} +
                                                                        status);
        case BANNERADS_READY:
            if (IsOverASecondSince(lastBannerReady_)) Analytics::LogPairs("bannerads_ready", network);
            return;
        case BANNERADS_SHOW:
            if (IsOverASecondSince(lastBannerShow_)) Analytics::LogPairs("bannerads_show", network);
            return;
        case BANNERADS_NOT_READY: return Analytics::LogPairs("bannerads_not_ready", network);
        case BANNERADS_CLICK: return Analytics::LogPairs("bannerads_click", network);
        default: return;
    }
}

}  // namespace game
