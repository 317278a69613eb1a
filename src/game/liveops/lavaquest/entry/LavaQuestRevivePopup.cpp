#include "game/liveops/lavaquest/entry/LavaQuestRevivePopup.h"

#include "game/kit/signals/SignalBus.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/popups/LavaQuestRewardRow.h"
#include "game/player/currency/CurrencySignals.h"

namespace game {

void LavaQuestRevivePopup::Inject(Container& container) {
    GameplayRevivePopup::Inject(container);
    _signalBus = container.TryResolve<SignalBus>();
    _quest = container.TryResolve<LavaQuestService>();
}

void LavaQuestRevivePopup::OnFirstFrame() {
    if (_rewards && _quest) _rewards->SetRewards(_quest->Config().GrandReward.Rewards);
    GameplayRevivePopup::OnFirstFrame();
}

void LavaQuestRevivePopup::OnEnabled() {
    GameplayRevivePopup::OnEnabled();
    if (_rewards) _rewards->PlayRewardSpawnAnimation(0);
    if (_signalBus) _signalBus->Fire(CurrencyTopWidgetToggleSignal{false});
}

}  // namespace game
