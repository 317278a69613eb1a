#pragma once
#include "engine/base/types/Type.h"

namespace game {

// clang-format off
enum class AdsEventType : int {
    INIT_START = 0, INIT_END = 1,
    INTER_REQUEST = 2, INTER_LOAD_SUCCESS = 3, INTER_LOAD_FAILED = 4, INTER_SHOW_CALLED = 5, INTER_OPEN = 6,
    INTER_BEFORE_SHOW = 7, INTER_SHOW_SUCCESS = 8, INTER_SHOW_FAILED = 9, INTER_SHOW_EXPIRED = 10,
    INTER_SCHEDULE_CHECK_EXPIRED = 11, INTER_CLICK = 12, INTER_CLOSE = 13, INTER_REWARD_RECEIVED = 14,
    REWARD_ADS_REQUEST = 15, REWARD_ADS_LOAD_SUCCESS = 16, REWARD_ADS_LOAD_FAILED = 17, REWARD_ADS_SHOW_CALLED = 18,
    REWARD_ADS_OPEN = 19, REWARD_ADS_BEFORE_SHOW = 20, REWARD_ADS_SHOW_SUCCESS = 21, REWARD_ADS_SHOW_FAILED = 22,
    REWARD_ADS_VIDEO_START = 23, REWARD_ADS_VIDEO_END = 24, REWARD_ADS_CLICK = 25, REWARD_ADS_CLOSE = 26,
    REWARD_ADS_REWARD_RECEIVED = 27,
    INTER_SHOW_READY = 28, INTER_SHOW_NOTREADY = 29, REWARD_ADS_SHOW_READY = 30, REWARD_ADS_SHOW_NOTREADY = 31,
    BANNERADS_REQUEST = 32, BANNERADS_REQUEST_FAILED = 33, BANNERADS_REQUEST_SUCCESS = 34, BANNERADS_READY = 35,
    BANNERADS_NOT_READY = 36, BANNERADS_SHOW = 37, BANNERADS_HIDE = 38, BANNERADS_CLICK = 39,
};
DESCRIBED_ENUM(AdsEventType,
    INIT_START, INIT_END, INTER_REQUEST, INTER_LOAD_SUCCESS, INTER_LOAD_FAILED, INTER_SHOW_CALLED, INTER_OPEN,
    INTER_BEFORE_SHOW, INTER_SHOW_SUCCESS, INTER_SHOW_FAILED, INTER_SHOW_EXPIRED, INTER_SCHEDULE_CHECK_EXPIRED,
    INTER_CLICK, INTER_CLOSE, INTER_REWARD_RECEIVED, REWARD_ADS_REQUEST, REWARD_ADS_LOAD_SUCCESS,
    REWARD_ADS_LOAD_FAILED, REWARD_ADS_SHOW_CALLED, REWARD_ADS_OPEN, REWARD_ADS_BEFORE_SHOW, REWARD_ADS_SHOW_SUCCESS,
    REWARD_ADS_SHOW_FAILED, REWARD_ADS_VIDEO_START, REWARD_ADS_VIDEO_END, REWARD_ADS_CLICK, REWARD_ADS_CLOSE,
    REWARD_ADS_REWARD_RECEIVED, INTER_SHOW_READY, INTER_SHOW_NOTREADY, REWARD_ADS_SHOW_READY,
    REWARD_ADS_SHOW_NOTREADY, BANNERADS_REQUEST, BANNERADS_REQUEST_FAILED, BANNERADS_REQUEST_SUCCESS,
    BANNERADS_READY, BANNERADS_NOT_READY, BANNERADS_SHOW, BANNERADS_HIDE, BANNERADS_CLICK)
// clang-format on

// One step in the life of an ad, as the listeners of AdsV2::eventHook() receive it.
struct AdsEvent {
    static constexpr const char *CLOSED_BY_USER = "user", *CLOSED_BY_APPHARBR = "appharbr";

    AdsEventType type = AdsEventType::INIT_START;
    std::string adsNetworkId = {};  // empty when no single network is concerned
    float responseTime = 0;         // seconds from the request to its result
    int retryCount = 0;             // interstitial loads that failed in a row
    float initDuration = 0;
    std::string adSource = {};     // who served the ad
    std::string placementId = {};  // of the last rewarded show, in every event
    std::string closedBy = CLOSED_BY_USER;
    int errorCode = 0;
    std::string errorMessage = {};

    bool IsVideoMissing() const {
        using enum AdsEventType;
        return type == REWARD_ADS_LOAD_FAILED || type == REWARD_ADS_SHOW_FAILED || type == REWARD_ADS_SHOW_NOTREADY;
    }
    std::string ToString() const;
};

}  // namespace game
