// The start of ads, and the revenue of every ten impressions.
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "game/ads/AdHelper.h"
#include "game/ads/TypeReward.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/SQLiteService.h"

namespace game {
namespace {

constexpr std::size_t kMilestone = 10;
using Impressions = std::vector<AnalyticsParameters>;

bool IsMilestone(const Impressions& impressions) {
    return !impressions.empty() && impressions.size() % kMilestone == 0;
}

bool CoversTheScreen(const AnalyticsParameters& impression) {
    const std::string format = TextOf(impression.Or("ad_format", {}));
    return format == "interstitial" || format == "rewarded_video";
}

// Logs the revenue of ten impressions. False when one of the revenues cannot be read.
bool LogAdsShow10(const char* event, const Impressions& impressions, std::initializer_list<const char*> revenueKeys) {
    double sum = 0;
    for (const AnalyticsParameters& impression : std::span(impressions).last(kMilestone)) {
        for (const char* key : revenueKeys) {
            const auto revenue = engine::ParseNumber<double>(TextOf(impression.Or(key, 0)));
            if (!revenue) return LogV2::LogError(std::string(event) + ": the stored " + key + " is no number"), false;
            sum += *revenue;
        }
    }
    AnalyticsHelper::LogAnalyticDic(event, {{"value", sum}});
    return true;
}

}  // namespace

void AnalyticsHelper::Check10AdsCondition() {
    const SQLiteResult stored = SQLiteService().ExecuteQuery(
        "SELECT paramsJson FROM OtherEvents WHERE name = ? ORDER BY id", {"ad_impression"});
    Impressions impressions;
    for (const auto& row : stored.rows) impressions.push_back(ParseParameters(row[0]).value_or(AnalyticsParameters()));
    if (IsMilestone(impressions) && !LogAdsShow10("ads_showed_10", impressions, {"eventRevenue", "value"})) return;

    constexpr const char* kLastLogged = "pref_fs_rw_event_count_cache";
    std::erase_if(impressions, std::not_fn(CoversTheScreen));
    const auto count = static_cast<int>(impressions.size());
    if (!IsMilestone(impressions) || count == engine::ThePreferences().Int(kLastLogged, -1)) return;
    engine::ThePreferences().SetInt(kLastLogged, count);
    LogAdsShow10("fs_rw_showed_10", impressions, {"value"});
}

void AnalyticsHelper::LogAdsRewardStateEvent(bool isStart, TypeReward adsFor) {
    if (isStart) LogNormalAnalytic("rewarded_started", "for", GetTypeStringAdsVideo(adsFor));
}
void AnalyticsHelper::LogAdsFullStateEvent(bool isStart) {
    if (isStart) LogPairs("fullscreen_started");
}

std::string AnalyticsHelper::GetTypeStringAdsVideo(TypeReward type) {
    constexpr std::pair<std::string_view, const char*> kRenamed[] = {{"Ruby", "Diamonds"},
                                                                     {"UnlockSong", "Special song"},
                                                                     {"DubbleCoin", "DoubleCoin"},
                                                                     {"AbTrialSong", "trial_popular_pack"}};
    const std::string name = engine::KeyToText(type);
    const auto* renamed = std::ranges::find(kRenamed, name, &std::pair<std::string_view, const char*>::first);
    return renamed == std::end(kRenamed) ? name : renamed->second;
}

}  // namespace game
