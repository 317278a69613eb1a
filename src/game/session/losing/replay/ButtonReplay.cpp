#include "game/session/losing/replay/ButtonReplay.h"

#include "game/ads/AdHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/result/PlaySettlement.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/replay/InGameReplayAnalytic.h"

namespace game {

void ButtonReplay::OnEnabled() {
    if (analytic_) analytic_->LogEventReplayButtonImpression();
}

void ButtonReplay::OnReplayButtonClicked() {
    if (analytic_) analytic_->LogEventReplayButtonClicked();
    Owner().SetActive(false);
    signalBus_->Fire(ReplayButtonClickedSignal());
    AdHelper::StartCoroutine_ShowFullAds("gameplay", {*this, [this] { StartStep(DelayAndFireSignal()); }});
}

engine::Routine ButtonReplay::DelayAndFireSignal() {
    co_await engine::Seconds(delayBeforeSignal);
    if (!Revival::IsAwaited()) co_return;
    SettlePlay(scope_);  // no result will show it
    GlobalService::Instance().CurrentSongPlayType = "fail_replay";
    signalBus_->Fire(ReplaySignal());
    GamePlayCore::Instance().ReplayGame();
}

}  // namespace game
