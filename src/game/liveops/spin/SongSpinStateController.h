#pragma once
#include "engine/base/events/Event.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/signals/Listening.h"
#include "game/liveops/spin/SongSpinRepository.h"

namespace game {

class SongSpinNotificationCoordinator;
class SongSpinTimer;

// The jukebox's state: locked, ready or resting. Each change is told, then saved.
class SongSpinStateController : Listening {
public:
    SongSpinStateController(SongSpinRepository& repository, SongSpinTimer& timer,
                            SongSpinNotificationCoordinator& notificationCoordinator);
    void Dispose();

    void Initialize(const Feature<SongSpinConfig>& featureConfig);
    void ReloadSave();             // to be called when the file was written by others, as by a login
    bool IsEventUnlocked() const;  // enough songs were started
    void UnlockEvent();
    void StartCooldown();

    void SetEntryContext(bool isAuto, bool isCalledFromHome);  // saved with the next change
    void OnSongSpinPopupClosed();

    bool HasData() const { return _data != nullptr; }
    SongSpinState CurrentState() const { return _data ? _data->State : SongSpinState::Locked; }
    bool IsCountdownActive() const { return CurrentState() == SongSpinState::Cooldown; }
    int CurrentSessionId() const { return _data ? _data->SessionId : 0; }
    std::optional<bool> IsAuto() const { return _data ? _data->IsAutoTriggered : std::nullopt; }
    std::optional<bool> IsCalledFromHome() const { return _data ? _data->IsCalledFromHome : std::nullopt; }
    engine::TimeSpan GetRemainingCooldownTime() const;

    engine::Event<> OnDataUpdated;
    // This run needs no more offers: the jukebox has opened, by itself or for a tap, or cannot open. A visit to the
    // small games changes nothing of that.
    static bool& HasAutoOpened();

private:
    void UpdateState(SongSpinState newState);
    void BeginSession();
    void CountDownEnded();
    void SaveData() const { _repository.Save(_data); }
    static std::shared_ptr<SongSpinModel> CreateNewData();

    SongSpinRepository& _repository;
    SongSpinTimer& _timer;
    SongSpinNotificationCoordinator& _notificationCoordinator;
    std::optional<Feature<SongSpinConfig>> _featureConfig;
    std::shared_ptr<SongSpinModel> _data;
};

}  // namespace game
