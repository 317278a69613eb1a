#include "game/session/losing/screen/GameplayRevivePopup.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/ads/AdHelper.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveCountdown.h"

namespace game {

void GameplayRevivePopup::OnCreated() {
    buttonRevive->clicked += {this, &GameplayRevivePopup::OnClickRevive};
    buttonNoThanks->clicked += {this, &GameplayRevivePopup::OnClickNoRevive};
    countdown->ranOut += {this, &GameplayRevivePopup::OnClickNoRevive};
}

void GameplayRevivePopup::OnEnabled() { engine::FadeTo(Owner().GetOrAdd<engine::CanvasGroup>(), 1, 0.3).From(0); }

void GameplayRevivePopup::OnFirstFrame() {
    signalBus_->Subscribe<ShowReviveAdsPopupSignal>({this, &GameplayRevivePopup::OnShowReviveAdsPopup});
    signalBus_->Subscribe<ReviveSignal>({this, &GameplayRevivePopup::OnReviveSuccessful});
    signalBus_->Subscribe<ReviveTimeOutSignal>({this, &GameplayRevivePopup::OnAdsReviveTimedOut});
    AdHelper::eventHook() += {this, &GameplayRevivePopup::HandleAdsEvent};
    Hide();
}

void GameplayRevivePopup::OnDestroyed() { AdHelper::eventHook() -= {this, &GameplayRevivePopup::HandleAdsEvent}; }

void GameplayRevivePopup::OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal& signal) {
    offer_ = signal;
    state_ = ReviveScreenState::CountDown;
    Owner().SetActive(true);
    if (reviveAdsIcon) reviveAdsIcon->SetActive(!Revival::IsFreeInSongRace());
    countdown->Reset(timeoutDuration);
    if (autoTimeout) countdown->Run();
}

void GameplayRevivePopup::OnClickRevive() {
    if (state_ != ReviveScreenState::CountDown) return;
    state_ = ReviveScreenState::WaitRewardAds;
    countdown->Stop();
    offer_.OnReviveAdsTrigger();
    Revival::LogOption("revive");
}

void GameplayRevivePopup::OnClickNoRevive() {
    if (state_ == ReviveScreenState::Idle) return;
    const engine::Delegate<void()> endPlay = offer_.OnTimeOutRevive;
    Hide();
    endPlay();
    Revival::LogOption("result_screen");
}

void GameplayRevivePopup::Hide() {
    state_ = ReviveScreenState::Idle;
    offer_ = {};
    Owner().SetActive(false);
}

// The player may try another video, and has all the time for it.
void GameplayRevivePopup::HandleAdsEvent(const AdsEvent& event) {
    const bool isOver = event.type == AdsEventType::REWARD_ADS_CLOSE || event.IsVideoMissing();
    if (isOver && state_ == ReviveScreenState::WaitRewardAds) state_ = ReviveScreenState::CountDown;
}

}  // namespace game
