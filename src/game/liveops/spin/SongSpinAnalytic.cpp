#include "game/liveops/spin/SongSpinAnalytic.h"

#include "engine/base/text/Format.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/spin/SongSpinSignals.h"
#include "game/liveops/spin/SongSpinStateController.h"

namespace game {

using engine::Format;

namespace {

constexpr const char *PARAM_SESSION_ID = "song_spin_session_id", *PARAM_TRIGGER_TYPE = "trigger_type",
                     *PARAM_LOCATION = "location", *PARAM_POPUP_BUTTON = "button", *PARAM_SONG_ID = "song_id",
                     *PARAM_NOTIFICATION_ACTION = "action", *PARAM_ACCUMULATED_COUNT = "accumulated_count";

std::string Text(bool value) { return value ? "True" : "False"; }
void Note(const std::string& line) { LogV2::Log("[SongSpinAnalytic] " + line); }

}  // namespace

engine::Task<> SongSpinAnalytic::InitAnalytic(engine::CancelToken) {
    co_await engine::Until([] { return MyFireBaseAnalytic::Instance().init; });
    MyFireBaseAnalytic::Instance().Whitelist.insert({SONG_SPIN_SHOW, SONG_SPIN_CLICK, SONG_SPIN_CLAMP,
                                                     NOTIFICATION_REQUEST_SHOW, NOTIFICATION_REQUEST_CLICK,
                                                     NOTIFICATION_POPUP_SHOW, NOTIFICATION_POPUP_CLICK});
}

void SongSpinAnalytic::LogSongSpinShow(int songSpinSessionId, bool isAuto, bool isCalledFromHome) {
    Note(Format("LogSongSpinShow: sessionId={0}, isAuto={1}, isCalledFromHome={2}", songSpinSessionId, Text(isAuto),
                Text(isCalledFromHome)));
    LogSongSpinEvent(SONG_SPIN_SHOW, songSpinSessionId, isAuto, isCalledFromHome, {});
}
void SongSpinAnalytic::LogSongSpinClick(int songSpinSessionId, bool isAuto, bool isCalledFromHome, bool isSpinButton) {
    Note(Format("LogSongSpinClick: sessionId={0}, isAuto={1}, isCalledFromHome={2}, isSpinButton={3}",
                songSpinSessionId, Text(isAuto), Text(isCalledFromHome), Text(isSpinButton)));
    LogSongSpinEvent(SONG_SPIN_CLICK, songSpinSessionId, isAuto, isCalledFromHome,
                     {{PARAM_POPUP_BUTTON, isSpinButton ? "spin" : "close"}});
}
void SongSpinAnalytic::LogSongSpinClamp(int songSpinSessionId, bool isAuto, bool isCalledFromHome, int songId) {
    Note(Format("LogSongSpinClamp: sessionId={0}, isAuto={1}, isCalledFromHome={2}, songId={3}", songSpinSessionId,
                Text(isAuto), Text(isCalledFromHome), songId));
    LogSongSpinEvent(SONG_SPIN_CLAMP, songSpinSessionId, isAuto, isCalledFromHome, {{PARAM_SONG_ID, songId}});
}

void SongSpinAnalytic::LogNotificationRequestShow() {
    Note("LogNotificationRequestShow");
    LogEvent(NOTIFICATION_REQUEST_SHOW, {}, true);
}
void SongSpinAnalytic::LogNotificationRequestClick(bool isAllow) {
    Note("LogNotificationRequestClick: isAllow=" + Text(isAllow));
    LogEvent(NOTIFICATION_REQUEST_CLICK, {{PARAM_NOTIFICATION_ACTION, isAllow ? "allow" : "close"}}, false);
}
void SongSpinAnalytic::LogNotificationPopupShow() {
    Note("LogNotificationPopupShow");
    LogEvent(NOTIFICATION_POPUP_SHOW, {}, true);
}
void SongSpinAnalytic::LogNotificationPopupClick(bool isAllow) {
    Note("LogNotificationPopupClick: isAllow=" + Text(isAllow));
    LogEvent(NOTIFICATION_POPUP_CLICK, {{PARAM_NOTIFICATION_ACTION, isAllow ? "allow" : "dont_allow"}}, false);
}

void SongSpinAnalytic::LogSongSpinEvent(const std::string& eventName, int songSpinSessionId, bool isAuto,
                                        bool isCalledFromHome, AnalyticsParameters parameters) {
    parameters.Add(PARAM_SESSION_ID, songSpinSessionId);
    parameters.Add(PARAM_TRIGGER_TYPE, isAuto ? "auto" : "manual");
    parameters.Add(PARAM_LOCATION, isCalledFromHome ? "home" : "result");
    LogEvent(eventName, std::move(parameters), true);
}

void SongSpinAnalytic::LogEvent(const std::string& eventName, AnalyticsParameters parameters,
                                bool isHasAccumulatedCount) {
    if (isHasAccumulatedCount) parameters.Add(PARAM_ACCUMULATED_COUNT, AnalyticsHelper::NextCount(eventName));
    AnalyticsHelper::LogNormalAnalyticMultipleKeyValue(eventName, std::move(parameters));
}

// ---------------------------------------------------------------- what the popup tells
void SongSpinAnalyticsListener::Start() {
    signals_.Add(_signalBus.Subscribe<SongSpinButtonClickedSignal>({this, &SongSpinAnalyticsListener::OnButtonClicked}))
        .Add(_signalBus.Subscribe<SongSpinResultRevealedSignal>({this, &SongSpinAnalyticsListener::OnResultRevealed}));
}

void SongSpinAnalyticsListener::OnButtonClicked(const SongSpinButtonClickedSignal& signal) {
    const auto isAuto = _stateController.IsAuto(), fromHome = _stateController.IsCalledFromHome();
    if (isAuto && fromHome)
        SongSpinAnalytic::LogSongSpinClick(_stateController.CurrentSessionId(), *isAuto, *fromHome,
                                           signal.IsSpinButton);
}

void SongSpinAnalyticsListener::OnResultRevealed(const SongSpinResultRevealedSignal& signal) {
    const auto isAuto = _stateController.IsAuto(), fromHome = _stateController.IsCalledFromHome();
    if (isAuto && fromHome && signal.ResultSong)
        SongSpinAnalytic::LogSongSpinClamp(_stateController.CurrentSessionId(), *isAuto, *fromHome,
                                           signal.ResultSong->id);
}

}  // namespace game
