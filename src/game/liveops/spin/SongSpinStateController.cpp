#include "game/liveops/spin/SongSpinStateController.h"

#include "engine/base/PerRun.h"
#include "game/config/features/EventFeatures.h"
#include "game/kit/KeptDate.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/spin/entry/SongSpinNotificationCoordinator.h"
#include "game/liveops/spin/entry/SongSpinTimer.h"
#include "game/player/GlobalService.h"
#include "game/player/TimeManager.h"

namespace game {

// The hours come from remote settings, and dates end with the year 9999.
static engine::TimeSpan CooldownOf(const SongSpinConfig& config) {
    return engine::TimeSpan::FromHours(std::clamp(config.CooldownHours, 0.0f, 24.0f * 365));
}

SongSpinStateController::SongSpinStateController(SongSpinRepository& repository, SongSpinTimer& timer,
                                                 SongSpinNotificationCoordinator& notificationCoordinator)
    : _repository(repository), _timer(timer), _notificationCoordinator(notificationCoordinator) {
    Listen(_timer.OnCountdownEnded, {this, &SongSpinStateController::CountDownEnded});
}

void SongSpinStateController::Dispose() { StopListening(); }

bool& SongSpinStateController::HasAutoOpened() {
    static const engine::PerRun<bool> hasAutoOpened;
    return *hasAutoOpened;
}

void SongSpinStateController::Initialize(const Feature<SongSpinConfig>& featureConfig) {
    _featureConfig = featureConfig;
    _data = _repository.Load();
    if (!_data) _data = CreateNewData();
    if (_data->EndCooldownTime.ticks != 0 &&
        MendKeptDate(_data->EndCooldownTime, TimeManager::Instance().GameTime(), CooldownOf(_featureConfig->Config())))
        SaveData();
    if (IsEventUnlocked()) {
        // The threshold may have been raised, which locked the jukebox, and lowered again.
        if (_data->State == SongSpinState::Locked) UnlockEvent();
        _timer.StartCountdown(_data->EndCooldownTime);
        _timer.Tick();  // a countdown that ended while the game was closed has to end before home opens
    } else {
        UpdateState(SongSpinState::Locked);
        _notificationCoordinator.CancelReadyNotification();
    }
    OnDataUpdated();
}

void SongSpinStateController::ReloadSave() {
    if (!_featureConfig) return;  // Initialize will read it
    const Feature<SongSpinConfig> config = *_featureConfig;
    Initialize(config);
    if (IsCountdownActive()) _notificationCoordinator.ScheduleReadyNotification(_data->EndCooldownTime);
}

bool SongSpinStateController::IsEventUnlocked() const {
    return _featureConfig && GlobalService::CountSongStart() >= _featureConfig->Config().SongStartToUnlocked;
}

std::shared_ptr<SongSpinModel> SongSpinStateController::CreateNewData() {
    const auto data = std::make_shared<SongSpinModel>();
    data->State = SongSpinState::Active;
    return data;
}

void SongSpinStateController::UpdateState(SongSpinState newState) {
    if (!_data) return;
    _data->State = newState;
    OnDataUpdated();
    SaveData();
}

void SongSpinStateController::BeginSession() {
    UpdateState(SongSpinState::Active);
    ++_data->SessionId;
    _data->EndCooldownTime = {};
    SaveData();
}

// A rest that the lock has come over goes on: its song is paid.
void SongSpinStateController::UnlockEvent() {
    if (!_data || _data->State != SongSpinState::Locked) return;
    if (GetRemainingCooldownTime().ticks <= 0) return BeginSession();
    UpdateState(SongSpinState::Cooldown);
    _timer.StartCountdown(_data->EndCooldownTime);
    _notificationCoordinator.ScheduleReadyNotification(_data->EndCooldownTime);
}

void SongSpinStateController::StartCooldown() {
    if (!_data || _data->State != SongSpinState::Active) return;
    UpdateState(SongSpinState::Cooldown);
    _data->EndCooldownTime = TimeManager::Instance().GameTime() + CooldownOf(_featureConfig->Config());
    _timer.StartCountdown(_data->EndCooldownTime);
    _notificationCoordinator.ScheduleReadyNotification(_data->EndCooldownTime);
    SaveData();
}

void SongSpinStateController::CountDownEnded() {
    LogV2::Log("[SongSpin] Countdown ended, transitioning to Active state.");
    if (!_data || _data->State != SongSpinState::Cooldown) return;
    _notificationCoordinator.CancelReadyNotification();
    BeginSession();
}

void SongSpinStateController::SetEntryContext(bool isAuto, bool isCalledFromHome) {
    if (!_data) return;
    _data->IsAutoTriggered = isAuto;
    _data->IsCalledFromHome = isCalledFromHome;
}

void SongSpinStateController::OnSongSpinPopupClosed() {
    if (!_data) return;
    _data->IsAutoTriggered.reset();
    _data->IsCalledFromHome.reset();
}

engine::TimeSpan SongSpinStateController::GetRemainingCooldownTime() const {
    return _data ? _data->EndCooldownTime - TimeManager::Instance().GameTime() : engine::TimeSpan();
}

}  // namespace game
