#pragma once
#include "engine/time/Task.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class SongSpinCatalogController;
class SongSpinNotificationCoordinator;
class SongSpinService;
class SongSpinStateController;
class UnlockSongEffectService;

// Opens the jukebox, and sees to it that what was won is the player's.
class SongSpinFlowController {
public:
    SongSpinFlowController(SongSpinStateController& stateController, SongSpinCatalogController& catalogController,
                           SongSpinNotificationCoordinator& notificationCoordinator,
                           UnlockSongEffectService& unlockSongEffectService)
        : _stateController(stateController),
          _catalogController(catalogController),
          _notificationCoordinator(notificationCoordinator),
          _unlockSongEffectService(unlockSongEffectService) {}
    void Dispose() { life_.Cancel(); }

    static bool HasSongs(const ConfigSongDataItem* besides = nullptr);  // whether there is a song that can still be won
    bool CanSpin() const;                                               // it is ready, and has a song to give

    // By itself it opens once a run, and only when all else has closed. Who taps its notification comes from elsewhere
    // than home, and asks for it each time.
    void EnterSongSpinEventWhenSceneReadyAsync(bool isAuto, bool isCalledFromHome,
                                               engine::Ref<SongSpinService> popupOwner) {
        EnterWhenReady(isAuto, isCalledFromHome, popupOwner, life_.Token());
    }
    engine::Task<bool> TryEnterSongSpinEventAsync(bool isAuto, bool isCalledFromHome,
                                                  engine::Ref<SongSpinService> popupOwner) {
        return TryEnter(isAuto, isCalledFromHome, popupOwner, life_.Token());
    }
    void SongSpinCompleted(const SongPtr& resultSong, engine::Ref<SongSpinService> popupOwner);
    void PayWonSong() { PayWhenThereAreSongs(life_.Token()); }  // if the last run ended before it was opened

private:
    engine::Task<> EnterWhenReady(bool isAuto, bool isCalledFromHome, engine::Ref<SongSpinService> popupOwner,
                                  engine::CancelToken token);
    engine::Task<bool> TryEnter(bool isAuto, bool isCalledFromHome, engine::Ref<SongSpinService> popupOwner,
                                engine::CancelToken token);
    static engine::Task<> PayWhenThereAreSongs(engine::CancelToken token);

    SongSpinStateController& _stateController;
    SongSpinCatalogController& _catalogController;
    SongSpinNotificationCoordinator& _notificationCoordinator;
    UnlockSongEffectService& _unlockSongEffectService;
    int entry_ = 0;  // only the latest of those that wait opens it
    engine::CancelSource life_;
};

}  // namespace game
