#pragma once
// Small groups of events that single features log.
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// Events of the cosmetic shop.
struct CosmeticShopEventTracking {
    static void LogBottomClickShopTab();
    static void LogShopItemPreview(int itemId, int amount);  // only while the player is in the shop
    static void LogPopupRewardCosmeticShown();
    static void LogPopupRewardCosmeticReceived();
};

// Events of choosing where the perfect line lies.
struct PerfectAreaEventTracking {
    enum class Status : int { setting = 0, close = 1 };
    enum class Mode : int { adaptive = 0, fix = 1 };
    static void LogPerfectZonePopupShown();
    static void LogPerfectZonePopupClick(Status status);
    static void LogPerfectZoneMode(Mode mode);
    static void LogChangePerfectPosClick();
    static void LogChangePerfectPosDone();
};

// Logs in one go what playing the tutorial would have, so that skipping it leaves no gap in the funnel.
struct EventForSkipTutorial {
    // The songs that the skip unlocked, the tutorial song first.
    static void MakeUpEvents(const std::vector<std::shared_ptr<ConfigSongDataItem>>& songs);
};

}  // namespace game
