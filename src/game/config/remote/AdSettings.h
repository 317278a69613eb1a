#pragma once
// Parts of the remote game configuration that steer advertising.
#include "engine/base/types/Type.h"

namespace game {

enum class OpenAppAdType : int { app_open_ad = 0, interstitial = 1 };
struct OpenAppAdModel {
    std::string type = "interstitial";
    bool bIsEnableAdOpenApp = false;
    int numDayAdOpenShow = 0;
    int numMeStartAdOpenShow = 0;
    int fromAppOpen = 0;
    bool showWhenLaunch = true;
    bool bIsShowAdsLaunchExclude1stOpen = true;
    bool bIsShowOpenAdsAll = true;
    bool bIsShowOpenAdsWithRule = true;
    bool bIsShowOpenAdsWhenLaunch = true;
    OpenAppAdType GetOpenAppAdType() const {
        return type == "interstitial" ? OpenAppAdType::interstitial : OpenAppAdType::app_open_ad;
    }
    bool IsCanShowWhenLaunch() const;
    DESCRIBED(OpenAppAdModel, type, bIsEnableAdOpenApp, numDayAdOpenShow, numMeStartAdOpenShow, fromAppOpen,
              showWhenLaunch, bIsShowAdsLaunchExclude1stOpen, bIsShowOpenAdsAll, bIsShowOpenAdsWithRule,
              bIsShowOpenAdsWhenLaunch)
};

enum class AdSongFailType : int { FS = 0, MREC = 1 };
struct AdSongFail {
    bool enable = false;
    int interval_start = 0;
    int interval_end = 15;
    bool first_fail_only = false;
    AdSongFailType GetAdSongFailType() const { return AdSongFailType::FS; }
    bool isFSAdType() const { return enable; }
    DESCRIBED(AdSongFail, enable, interval_start, interval_end, first_fail_only)
};

enum class FSCommercialBreakType : int { OLD = 0, NEW = 1 };
struct FSProgressionModel {
    std::vector<int> fs;
    std::vector<int> songAmount;
    DESCRIBED(FSProgressionModel, fs, songAmount)
};
struct ShowFullAdsUniqueSongConfig {
    bool enable = false;
    int number = 0;
    DESCRIBED(ShowFullAdsUniqueSongConfig, enable, number)
};
struct AdsIntervalConfig {
    std::string type = "is";
    float adsInterval = 1;
    DESCRIBED(AdsIntervalConfig, type, adsInterval)
};
struct ConfigAdsPhase1 {
    float ironsrcRetryDelay = 1;
    float oguryRetryDelay = 30;
    DESCRIBED(ConfigAdsPhase1, ironsrcRetryDelay, oguryRetryDelay)
};

}  // namespace game
