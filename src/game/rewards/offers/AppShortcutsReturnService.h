#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

enum class LaunchedType : int;

// The data of this service's own UnlockNewSong, which nobody reads: the profile has told the song's key before.
struct UnlockNewSongEvent {
    SongPtr song;
};

// Welcomes a player who comes back through one of the launcher's shortcuts: with a song, at once or after a mission of
// a few plays, once in a profile's life. Such a return may also show an interstitial.
class AppShortcutsReturnService : public SingletonOf<AppShortcutsReturnService> {
public:
    engine::Task<> Initialize();  // adds its step to the four queues, then waits for a remote configuration
    void OnAppFocus(bool hasFocus);
    static void ResetData();

    bool IsNeedShowAds() const;
    static bool IsNeedShowGiftRewardPopup();
    static bool IsNeedShowMissionPopup();
    static bool IsNeedShowMissionRewardPopup();
    static SongPtr NextSongWillUnlock();
    static SongPtr GetSuggestedSongToPlay();  // the open one that was played least

    bool IsProcessing = false;  // one queue runs the steps; the others pass

private:
    void FetchAndHandle();
    void DecideLaunchType() const;  // whether this return leads to a song or to a mission
    static bool IsLaunched(LaunchedType type);
    static bool IsOnMission();
    void OnStartSong(const Message&) const;

    // The steps answer false when they have started a song.
    engine::Task<bool> RunSteps();
    engine::Task<> ShowAd();
    static engine::Task<bool> ShowMission();
    static engine::Task<bool> GiveSong(PopupID popup, int unlockMethod, std::string playType);

    std::string currentShortcutID_;
    bool started_ = false, canCheckShowAdsAdNextCheck_ = false;
};

}  // namespace game
