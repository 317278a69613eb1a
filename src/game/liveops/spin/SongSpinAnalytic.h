#pragma once
#include "engine/time/Task.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

class SignalBus;
class SongSpinStateController;
struct SongSpinButtonClickedSignal;
struct SongSpinResultRevealedSignal;

// The jukebox's analytics events.
struct SongSpinAnalytic {
    static constexpr const char *SONG_SPIN_SHOW = "song_spin_show", *SONG_SPIN_CLICK = "song_spin_click",
                                *SONG_SPIN_CLAMP = "song_spin_clamp",
                                *NOTIFICATION_REQUEST_SHOW = "notification_request_show",
                                *NOTIFICATION_REQUEST_CLICK = "notification_request_click",
                                *NOTIFICATION_POPUP_SHOW = "notification_popup_show",
                                *NOTIFICATION_POPUP_CLICK = "notification_popup_click";

    static engine::Task<> InitAnalytic(engine::CancelToken token);  // waits until the service would take them
    static void LogSongSpinShow(int songSpinSessionId, bool isAuto, bool isCalledFromHome);
    static void LogSongSpinClick(int songSpinSessionId, bool isAuto, bool isCalledFromHome, bool isSpinButton);
    static void LogSongSpinClamp(int songSpinSessionId, bool isAuto, bool isCalledFromHome, int songId);
    static void LogNotificationRequestShow();
    static void LogNotificationRequestClick(bool isAllow);
    static void LogNotificationPopupShow();
    static void LogNotificationPopupClick(bool isAllow);

private:
    static void LogSongSpinEvent(const std::string& eventName, int songSpinSessionId, bool isAuto,
                                 bool isCalledFromHome, AnalyticsParameters parameters);
    static void LogEvent(const std::string& eventName, AnalyticsParameters parameters, bool isHasAccumulatedCount);
};

// Reports the popup's buttons and results.
class SongSpinAnalyticsListener : public IStartable {
public:
    SongSpinAnalyticsListener(SignalBus& signalBus, SongSpinStateController& stateController)
        : _signalBus(signalBus), _stateController(stateController) {}
    void Start() override;
    void Dispose() { signals_.Dispose(); }

private:
    void OnButtonClicked(const SongSpinButtonClickedSignal& signal);
    void OnResultRevealed(const SongSpinResultRevealedSignal& signal);
    SignalBus& _signalBus;
    SongSpinStateController& _stateController;
    SubscriptionBag signals_;
};

}  // namespace game
