#include "game/session/losing/ButtonReplay.h"

#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"

namespace game {

void ButtonReplay::OnEnabled() { AnalyticsHelper::LogEventWithAccummulatedUpdate("song_retry_impression", {}); }

void ButtonReplay::OnReplayButtonClicked() {
    if (std::exchange(isAdShowing_, true)) return;
    AnalyticsHelper::LogSongFailOptionClick(GamePlayCore::Instance().Song(), "fail_replay", "normal");
    Owner().SetActive(false);
    AdHelper::StartCoroutine_ShowFullAds("gameplay", {*this, [this] { StartStep(Replay()); }});
}

engine::Routine ButtonReplay::Replay() {
    isAdShowing_ = false;
    co_await engine::Seconds(delayBeforeSignal);
    GlobalService::Instance().CurrentSongPlayType = "fail_replay";
    if (signalBus_) signalBus_->Fire(ReplaySignal());
    GamePlayCore::Instance().ReplayGame();
}

}  // namespace game
