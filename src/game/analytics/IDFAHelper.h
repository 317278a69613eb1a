#pragma once
#include "engine/base/events/FunctionRef.h"

namespace game {

// The gates of the phone's permission for ad tracking. On this platform it counts as granted, so all of them are open.
struct IDFAHelper {
    static constexpr bool HasRequested = true, AllowedIDFAPermission = true;

    static void CheckAndShowPopupToViewRW(engine::FunctionRef<void()> action, std::string_view /*placement*/) {
        action();
    }
    static void CheckAndShowPopupToPlay(engine::FunctionRef<void()> action, std::string_view /*placement*/) {
        action();
    }
    static std::string RefreshSongDataURL(std::string defaultUrl) { return defaultUrl; }
};

// What the ad network's segments are made from.
struct SegmentationForIRS {
    static void SetSegmentationIRS() {}  // none are sent
    static void SetUserCreationDate();
};

}  // namespace game
