#pragma once
#include "engine/time/Task.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/Listening.h"
#include "game/liveops/spin/SongSpinStateController.h"
#include "game/liveops/spin/entry/ISongSpinAutoOpenProvider.h"
#include "game/liveops/spin/entry/SongSpinAutoOpen.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class SignalBus;
class SongSpinCatalogController;
class SongSpinFlowController;
class SongSpinNotificationCoordinator;

// The jukebox: once a day it opens one of ten locked songs. The single way in for all other screens.
class SongSpinService : public engine::Object, public IStartable, public ISongSpinAutoOpenProvider, private Listening {
public:
    static constexpr const char* ResultPopupShownKey = "SongSpinPopupInitializedShow";

    SongSpinService(SignalBus& signalBus, SongSpinStateController& stateController,
                    SongSpinFlowController& flowController, SongSpinCatalogController& catalogController,
                    SongSpinNotificationCoordinator& notificationCoordinator);
    void Start() override { InitializeAsync(life_.Token()); }
    void Dispose();

    void RequestShowEventBannerItem() { ShowEventBannerItem(life_.Token()); }
    void EnterSongSpinEvent(bool isAuto, bool isCalledFromHome);
    void SongSpinCompleted(const SongPtr& resultSong);
    void AskForNotificationPermission() const;
    void TryEnterFromNotification() { _notificationDeepLinkHandler.TryEnterFromNotification(); }
    void OnSongSpinPopupShown();
    void OnSongSpinPopupClosed() { _stateController.OnSongSpinPopupClosed(); }

    bool CanAutoOpenPopup() const override;
    void OpenPopup(int priority) override;
    PopupRequest CreatePopupRequest(int priority) override;

    const SongSpinStateController& State() const { return _stateController; }
    engine::Event<>& OnDataUpdated() { return _stateController.OnDataUpdated; }

private:
    engine::Task<> InitializeAsync(engine::CancelToken token);
    engine::Task<> ShowEventBannerItem(engine::CancelToken);
    void RequestEnterEvent(bool isCalledFromHome);
    void OnAppPaused(bool isPaused);
    void ShowBannerIfUnlocked();
    void WithdrawAfterLastSong();
    void OpenForNotification();
    void OnSongStartUpdated(const Message&);
    void OnSceneLoaded(const Message& message);

    SignalBus& _signalBus;
    SongSpinStateController& _stateController;
    SongSpinFlowController& _flowController;
    SongSpinCatalogController& _catalogController;
    SongSpinNotificationCoordinator& _notificationCoordinator;
    NotificationDeepLinkAutoOpenHandler _notificationDeepLinkHandler;
    std::unique_ptr<SongSpinAutoOpenCoordinator> _autoOpenCoordinator;
    std::optional<Feature<SongSpinConfig>> _featureConfig;
    bool _isInitialized = false;
    bool isAskedForByResult_ = false;  // and not opened yet, as another popup may come first
    MessageSubscriptions messages_;
    engine::CancelSource life_;
};

}  // namespace game
