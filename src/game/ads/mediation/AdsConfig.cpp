/*
 * Turns the ad section of the remote configuration into the settings that the mediation core runs
 * on. A TovAdsV2Config starts with built-in queues and networks, and ForCountry picks one queue
 * out of each list of regions for the player's country. The resulting AdsV2Config finds a
 * network's settings by id and works out how many interstitials to keep loaded. The A/B timings
 * are fetched apart from it and kept once they have been read.
 */
#include "game/ads/mediation/AdsConfig.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

constexpr int kMegabytesPerCachedAd = 512;

// The first entry that names the country, else the last one that says "default".
AdsQueue QueueOf(const std::vector<AdsInstanceRegionConfig>& regions, const std::string& country) {
    // Stays empty if no entry matches, so that no network is tried for this kind of ad.
    AdsQueue fallback;
    for (const AdsInstanceRegionConfig& region : regions) {
        if (Contains(region.countries, country)) return region.GetAdsInstance();
        if (Contains(region.countries, std::string("default"))) fallback = region.GetAdsInstance();
    }
    return fallback;
}

AdsNetworkConfig BuiltInNetwork(const char* id) {
    // The keys hold the id in lower case: "AbC" reads ads.networks.abc.android and
    // ads.networks.abc.ios.
    const std::string keys = "ads.networks." + engine::ToLower(id);
    return {.id = id,
            .serviceKeyAndroid = engine::TheSettings().Text(keys + ".android"),
            .serviceKeyIOS = engine::TheSettings().Text(keys + ".ios"),
            .interPlacement = "Result70",
            .retryDelay = 1};
}

}  // namespace

const AdsNetworkConfig* AdsV2Config::GetConfig(std::string_view id) const {
    const auto found = std::ranges::find(adNetworkConfigs, id, &AdsNetworkConfig::id);
    return found == adNetworkConfigs.end() ? nullptr : &*found;
}

int AdsV2Config::targetNAdsCache() const {
    const int networks = static_cast<int>(adNetworkConfigs.size());
    // With maxCache 3, minCache 2, three networks and 1024 MB, the smallest limit is 1024 / 512 =
    // 2. With 400 MB the division gives 0 and minCache lifts it to 2. minCache is applied last, so
    // it wins even over the number of networks.
    return std::max(minCache, std::min({maxCache, networks, engine::TheDevice().memory / kMegabytesPerCachedAd}));
}

const ABAdsConfig* ABAdsConfig::ABCheckAdsInterval() {
    constexpr const char* kTest = "AB_CHECK_ADS_INTERVAL";
    static const engine::PerRun<std::optional<ABAdsConfig>> known;
    // Only a successful read is kept; with no option, empty data or unreadable data, the next call
    // asks again.
    if (!*known && AbtestController::Instance().GetOptionAb(kTest) >= 0) {
        const std::string data = AbtestController::Instance().GetDataOptionAb(kTest);
        if (ABAdsConfig read; !data.empty() && engine::ReadJson(read, data).empty()) *known = read;
    }
    return *known ? &**known : nullptr;
}

TovAdsV2Config::TovAdsV2Config() {
    const AdsQueue usual = {"Max", "IronSource", "AMOpenBid"}, usualIos = {"MoPub", "IronSource"};
    interQueue = {{.android = usual, .ios = usualIos},
                  {.countries = {"US", "UK", "DE", "IT", "CH", "NL", "BE", "AU", "DK", "CN", "JP", "RU", "NO", "ZA",
                                 "PL", "IE", "SE"},
                   .android = {"Max", "IronSource", "AMOpenBid", "Ogury"}},
                  {.countries = {"BR"}, .android = usual}};
    rewardQueue = {{.android = usual, .ios = usualIos}};
    bannerQueue = {{.android = {"Max", "IronSource"}}};
    adNetworks = {BuiltInNetwork("Max"), BuiltInNetwork("IronSource"), BuiltInNetwork("AMOpenBid")};
}

AdsV2Config TovAdsV2Config::ForCountry(std::string_view countryCode) const {
    // Codes are compared as exact text, and the built-in lists are in upper case.
    const std::string country = engine::ToUpper(countryCode);
    return {.maxCache = maxCache,
            .minCache = minCache,
            .doubleAdsRate = doubleAdsRate,
            .ignoreRequestValidator = allowInGameAdsRequest,
            .scheduleCheckExpire = scheduleCheckExpire,
            .interQueue = QueueOf(interQueue, country),
            .rewardQueue = QueueOf(rewardQueue, country),
            .bannerQueue = QueueOf(bannerQueue, country),
            .adNetworkConfigs = adNetworks};
}

}  // namespace game
