#include "game/liveops/spin/SongSpinFlowController.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/time/UntilSteady.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/spin/SongSpinAnalytic.h"
#include "game/liveops/spin/SongSpinCatalogController.h"
#include "game/liveops/spin/SongSpinService.h"
#include "game/liveops/spin/SongSpinStateController.h"
#include "game/liveops/spin/entry/SongSpinNotificationCoordinator.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/card/UnlockSongEffect.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

constexpr const char* kWonSong = "SongSpinWonSong";  // the id of one whose record is still to be made

void ForgetWonSong() {
    engine::ThePreferences().Delete(kWonSong);
    engine::ThePreferences().Save();
}

}  // namespace

bool SongSpinFlowController::HasSongs(const ConfigSongDataItem* besides) {
    const SongList& songs = CatalogueSongs();
    return songs.empty() || std::ranges::any_of(songs, [&](const SongPtr& song) {
               return !(besides && besides->id == song->id) && SongUtilities::CanBeGiven(*song);
           });
}

bool SongSpinFlowController::CanSpin() const {
    return _stateController.CurrentState() == SongSpinState::Active && HasSongs();
}

engine::Task<> SongSpinFlowController::EnterWhenReady(bool isAuto, bool isCalledFromHome,
                                                      engine::Ref<SongSpinService> popupOwner, engine::CancelToken) {
    constexpr double kQuiet = 1;  // seconds; the album's tour, which waits for half of it, goes before
    const bool isOnceARun = isAuto && isCalledFromHome;
    if (isOnceARun && SongSpinStateController::HasAutoOpened()) co_return;
    const int entry = ++entry_;
    co_await _catalogController.EnsureCatalogLoadedAsync();  // first: a pause that was found is not to pass with it
    const auto canOpen = [this] { return CanSpin() && _catalogController.IsCatalogLoaded(); };
    do {
        co_await engine::UntilSteady(kQuiet, isCalledFromHome ? &QuietScreen::IsSongList : &QuietScreen::IsQuiet);
        if (entry != entry_ || (isOnceARun && SongSpinStateController::HasAutoOpened())) co_return;
        // When a song or another popup came first, it waits again.
    } while (!co_await TryEnterSongSpinEventAsync(isAuto, isCalledFromHome, popupOwner) && canOpen());
    // Not before the wait is over: a visit to the small games breaks it off, and on the way back another one begins.
    SongSpinStateController::HasAutoOpened() = true;
}

engine::Task<bool> SongSpinFlowController::TryEnter(bool isAuto, bool isCalledFromHome,
                                                    engine::Ref<SongSpinService> popupOwner, engine::CancelToken) {
    if (!CanSpin()) co_return false;
    const bool hasCatalog = co_await _catalogController.EnsureCatalogLoadedAsync();
    if (!hasCatalog) {
        LogV2::LogWarning("[SongSpin] Catalog failed to load, abort opening popup.");
        co_return false;
    }
    if (!QuietScreen::IsUncovered()) co_return false;  // the player has gone on meanwhile
    _notificationCoordinator.CancelReadyNotification();
    _stateController.SetEntryContext(isAuto, isCalledFromHome);
    if (co_await SV_Root::Instance().LoadPopup(PopupID::SongSpinPopup, popupOwner, true, 1) == PopupAnswer::Refused)
        co_return false;
    ++entry_;                                         // whoever still waits to open it comes too late
    SongSpinStateController::HasAutoOpened() = true;  // also after a tap: who knows it needs no offer in this run
    SongSpinAnalytic::LogSongSpinShow(_stateController.CurrentSessionId(), isAuto, isCalledFromHome);
    co_return true;
}

// The song's record is made once home has scrolled to its card. Should the game end before that, the next run pays it.
void SongSpinFlowController::SongSpinCompleted(const SongPtr& resultSong, engine::Ref<SongSpinService> popupOwner) {
    if (!resultSong) return;
    const std::string popup = engine::KeyToText(PopupID::SongSpinPopup);
    try {
        _unlockSongEffectService.UnlockSong(
            resultSong, UNLOCK_METHOD::SONG_SPIN_REWARD, "song_spin_reward", true,
            [popup] {
                ForgetWonSong();
                if (SV_Root::Instance().CurrentPopup() == popup) SV_Root::Instance().Close();
            },
            popup);
    } catch (const std::exception& error) {
        return LogV2::LogError(
            engine::Format("[SongSpin] UnlockSong failed for songId={0}: {1}", resultSong->id, error.what()));
    }
    engine::ThePreferences().SetInt(kWonSong, resultSong->id);
    engine::ThePreferences().Save();
    _stateController.StartCooldown();
    if (HasSongs(resultSong.get())) _notificationCoordinator.ShowNotificationPopupIfNeeded(*popupOwner);
    else _notificationCoordinator.CancelReadyNotification();  // that was the last one
}

engine::Task<> SongSpinFlowController::PayWhenThereAreSongs(engine::CancelToken) {
    const int id = engine::ThePreferences().Int(kWonSong);
    if (id == 0) co_return;
    co_await engine::Until([] {
        const auto songs = ConfigManager::Instance().configSongData();
        return songs && !songs->records.empty();
    });
    if (const SongPtr song = ConfigManager::Instance().configSongData()->GetSongDataItemById(id))
        SongUtilities::UnlockSong(*song, UNLOCK_METHOD::SONG_SPIN_REWARD, "song_spin_reward");
    ForgetWonSong();
}

}  // namespace game
