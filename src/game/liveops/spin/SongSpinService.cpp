#include "game/liveops/spin/SongSpinService.h"

#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/config/features/EventFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/scopes/AppStateCallBack.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/spin/SongSpinAnalytic.h"
#include "game/liveops/spin/SongSpinCatalogController.h"
#include "game/liveops/spin/SongSpinFlowController.h"
#include "game/liveops/spin/entry/SongSpinNotificationCoordinator.h"
#include "game/player/TimeManager.h"
#include "game/ui/views/SV_Root.h"

namespace game {

SongSpinService::SongSpinService(SignalBus& signalBus, SongSpinStateController& stateController,
                                 SongSpinFlowController& flowController, SongSpinCatalogController& catalogController,
                                 SongSpinNotificationCoordinator& notificationCoordinator)
    : _signalBus(signalBus),
      _stateController(stateController),
      _flowController(flowController),
      _catalogController(catalogController),
      _notificationCoordinator(notificationCoordinator),
      _notificationDeepLinkHandler(stateController, {this, &SongSpinService::RequestEnterEvent}) {
    Listen(AppStateCallBack::OnApplicationPauseEvent(), {this, &SongSpinService::OnAppPaused});
    Listen(stateController.OnDataUpdated, {this, &SongSpinService::WithdrawAfterLastSong});
    OpenForNotification();
}

void SongSpinService::OnAppPaused(bool isPaused) {
    if (!isPaused) return OpenForNotification();
    // The last songs may have come from elsewhere.
    if (_stateController.IsCountdownActive() && !SongSpinFlowController::HasSongs())
        _notificationCoordinator.CancelReadyNotification();
}

// The phone says how the game was opened or brought back: here, by a tap on the notification. All else is for
// AppShortcutsReturnService, which asks later, and takes whatever there is.
void SongSpinService::OpenForNotification() {
    std::string& openedBy = engine::TheDevice().shortcut;
    if (openedBy != SongSpinNotificationCoordinator::NOTIFICATION_ID) return;
    openedBy.clear();
    TryEnterFromNotification();
}

engine::Task<> SongSpinService::InitializeAsync(engine::CancelToken token) {
    co_await engine::Until(&FeatureRemoteConfig::IsCompleted);
    if (_isInitialized) co_return;
    _featureConfig = Singleton::FeatureConfig().SongSpinConfig;
    if (!_featureConfig->IsEnabled()) co_return;
    _notificationCoordinator.Initialize(*_featureConfig);
    _stateController.Initialize(*_featureConfig);
    _autoOpenCoordinator = std::make_unique<SongSpinAutoOpenCoordinator>(
        _stateController,
        SongSpinAutoOpenContext{{this, &SongSpinService::RequestEnterEvent},
                                {this, &SongSpinService::RequestShowEventBannerItem}},
        _featureConfig->Config());
    _autoOpenCoordinator->Subscribe();
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &SongSpinService::OnSceneLoaded});
    messages_.Add(MessageBusType::SongStartUpdated, {this, &SongSpinService::OnSongStartUpdated});
    messages_.Add(MessageBusType::UnlockNewSong, [this](const Message&) { WithdrawAfterLastSong(); });
    messages_.Add(MessageBusType::OnChangeScene, [this](const Message&) { isAskedForByResult_ = false; });
    // After its night the song of the night is locked again, and may be the only one left to win.
    TimeManager::Instance().OnNewDay += {*this, [this](engine::DateTime) { ShowBannerIfUnlocked(); }};
    _isInitialized = true;
    _flowController.PayWonSong();
    co_await _catalogController.EnsureCatalogLoadedIfNeeded();
    ShowBannerIfUnlocked();
    co_await SongSpinAnalytic::InitAnalytic(token);
}

void SongSpinService::Dispose() {
    life_.Cancel();
    StopListening();
    messages_.Clear();
    _stateController.Dispose();
    if (_autoOpenCoordinator) _autoOpenCoordinator->Dispose();
    _notificationDeepLinkHandler.Dispose();
}

// Takes the banner off an open home once the last song is won, here or elsewhere: its countdown would lead to no spin.
void SongSpinService::WithdrawAfterLastSong() {
    if (_isInitialized && !SongSpinFlowController::HasSongs()) RequestShowEventBannerItem();
}

void SongSpinService::OnSongStartUpdated(const Message&) {
    if (_stateController.IsEventUnlocked()) _stateController.UnlockEvent();
}

void SongSpinService::OnSceneLoaded(const Message& message) {
    if (message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3) ShowBannerIfUnlocked();
}

void SongSpinService::ShowBannerIfUnlocked() {
    if (_stateController.IsEventUnlocked()) RequestShowEventBannerItem();
}

// Without its pictures, as before the first start with a network, the jukebox cannot open: its banner would lead
// nowhere. Nor does it promise a song to who has them all.
engine::Task<> SongSpinService::ShowEventBannerItem(engine::CancelToken) {
    if (!co_await _catalogController.EnsureCatalogLoadedAsync()) co_return;
    if (!SongSpinFlowController::HasSongs())
        co_return _signalBus.Fire(UnregisterEventBannerSignal{EventName::SongSpin});
    _signalBus.Fire(RegisterEventBannerSignal{EventName::SongSpin, _featureConfig->Config().BannerOrder});
}

void SongSpinService::RequestEnterEvent(bool isCalledFromHome) {
    _flowController.EnterSongSpinEventWhenSceneReadyAsync(true, isCalledFromHome, this);
}
void SongSpinService::EnterSongSpinEvent(bool isAuto, bool isCalledFromHome) {
    _flowController.TryEnterSongSpinEventAsync(isAuto, isCalledFromHome, this);
}
void SongSpinService::SongSpinCompleted(const SongPtr& resultSong) {
    _flowController.SongSpinCompleted(resultSong, this);
}
void SongSpinService::AskForNotificationPermission() const { _notificationCoordinator.AskForNotificationPermission(); }

// ---------------------------------------------------------------- after a result
bool SongSpinService::CanAutoOpenPopup() const {
    return _isInitialized && _featureConfig->Config().IsEnablePopupResult &&
           !SongSpinStateController::HasAutoOpened() && _flowController.CanSpin() &&
           engine::ThePreferences().Int(ResultPopupShownKey) != 1;
}

void SongSpinService::OnSongSpinPopupShown() {
    if (!std::exchange(isAskedForByResult_, false)) return;
    engine::ThePreferences().SetInt(ResultPopupShownKey, 1);
    engine::ThePreferences().Save();
    _notificationCoordinator.CancelReadyNotification();
    _stateController.SetEntryContext(true, false);
    SongSpinAnalytic::LogSongSpinShow(_stateController.CurrentSessionId(), true, false);
    SongSpinStateController::HasAutoOpened() = true;
}

void SongSpinService::OpenPopup(int priority) {
    isAskedForByResult_ = true;
    SV_Root::Instance().LoadPopup(PopupID::SongSpinPopup, engine::Ref(*this), true, priority);
}
PopupRequest SongSpinService::CreatePopupRequest(int priority) {
    isAskedForByResult_ = true;
    return {PopupID::SongSpinPopup, engine::Ref(*this), priority};
}

}  // namespace game
