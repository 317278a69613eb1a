#pragma once
#include "engine/base/events/Event.h"

namespace game {

struct ConfigSongDataItem;

enum class AdsEventType : int {
    INTER_SHOW_FAILED = 9,
    INTER_CLOSE = 13,
    REWARD_ADS_LOAD_FAILED = 17,
    REWARD_ADS_SHOW_FAILED = 22,
    REWARD_ADS_CLOSE = 26,
    INTER_SHOW_NOTREADY = 29,
    REWARD_ADS_SHOW_NOTREADY = 31,
};
struct AdsEvent {
    AdsEventType type;
    bool IsVideoMissing() const {
        using enum AdsEventType;
        return type == REWARD_ADS_LOAD_FAILED || type == REWARD_ADS_SHOW_FAILED || type == REWARD_ADS_SHOW_NOTREADY;
    }
};

enum class TypeReward : int { ContinueGame = 4, ExtraRevivePackage = 27 };

// Shows advertisements.
struct AdHelper {
    static engine::Event<const AdsEvent&>& eventHook();  // all that happens to them

    static bool IsShowing();            // one covers the screen
    static void HideBanner(bool hide);  // the strip beside a screen

    // Over everything, where the game pauses anyway. `onClose` runs when that is over, also if there was none.
    static void StartCoroutine_ShowFullAds(const std::string& location, engine::Delegate<void()> onClose = {});
    // The message bus tells how it ends: the reward, by what it is for, and RewardClose; or ShowRewardFail. While one
    // video is on its way, asking for another does nothing.
    static void ShowRewardedVideoAds(TypeReward reward, const std::string& fromScene, const std::string& placementId);
    static std::pair<int, std::string>& songIdToUnlock();  // and its content id: the last one a video was shown for
    // The song is the player's once the video was watched.
    static void UnlockSongsWithVideo(const std::shared_ptr<ConfigSongDataItem>& song, const std::string& fromScene,
                                     const std::string& placementId);
};

}  // namespace game
