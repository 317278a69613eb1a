#include "game/session/losing/screen/ReviveTileUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveCountdown.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/screen/ReviveWithCoins.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr int REVIVE_WITH_ADS_VISUAL_STATE_INDEX = 0, REVIVE_WITH_COIN_VISUAL_STATE_INDEX = 1;

}  // namespace

void ReviveTileUI::Construct(SignalBus* signalBus) {
    signalBus_ = signalBus;
    countdown->changed += {this, &ReviveTileUI::OnCountdownChanged};
    countdown->ranOut += {this, &ReviveTileUI::ReviveTimeOut};
}

void ReviveTileUI::UpdateTileVisuals(engine::Ref<engine::Sprite> sprite) const {
    mainSprite->sprite = timerSprite->sprite = sprite;
}

void ReviveTileUI::UpdateTileSize(engine::Vec2 size) const { engine::RectBox::Need(Owner()).SetSize(size); }

// Nobody is asked to pay for a revive that was won.
void ReviveTileUI::UpdateState() {
    hasSufficientCoins_ = !Revival::IsFreeInSongRace() && reviveWithCoins->HasSufficientCoins();
    visualState->SetState(hasSufficientCoins_ ? REVIVE_WITH_COIN_VISUAL_STATE_INDEX
                                              : REVIVE_WITH_ADS_VISUAL_STATE_INDEX);
    if (hasSufficientCoins_) reviveWithCoins->UpdateVisuals();
}

void ReviveTileUI::OnClick() const {
    if (!TakesTaps()) return;
    if (hasSufficientCoins_) reviveWithCoins->OnButtonReviveWithCoinsClicked();
    else if (buttonClickCallback_) buttonClickCallback_();
}

// --- the time

void ReviveTileUI::ResetCountdown() {
    isReady_ = false;
    countdown->Reset(ConfigManager::Instance().GameConfigsFrb().countdownTimeContinue);
}

void ReviveTileUI::StartReviveCountdown() {
    ResetCountdown();
    countdown->Run();
    isReady_ = true;
}

void ReviveTileUI::UpdateReviveTime(float delta) const { countdown->Shorten(-delta); }
void ReviveTileUI::StopCountdown() const { countdown->Stop(); }

void ReviveTileUI::OnCountdownChanged(float part) const {
    timerSprite->fillAmount = part;
    signalBus_->Fire(ReviveTimeCountdownSignal{countdown->Left(), part});
}

void ReviveTileUI::ReviveTimeOut() const {
    StopCountdown();
    signalBus_->Fire(ReviveTimeOutSignal());
}

}  // namespace game
