#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/screen/ReviveScreenState.h"

namespace engine {
class Button;
}

namespace game {

class ReviveCountdown;
class SignalBus;
struct AdsEvent;

// Asks in place of the revive screen, in a play of a live event. Events derive theirs from it.
class GameplayRevivePopup : public engine::Component, public Injected<GameplayRevivePopup> {
public:
    engine::Ref<engine::Button> buttonRevive, buttonNoThanks;
    engine::Ref<engine::Entity> reviveAdsIcon;  // says that a video has to be watched
    engine::Ref<ReviveCountdown> countdown;
    bool autoTimeout = true;
    float timeoutDuration = 5;  // seconds

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void OnClickRevive();
    void OnClickNoRevive();
    void Hide();
    ReviveScreenState State() const { return state_; }

    DESCRIBED(GameplayRevivePopup, buttonRevive, buttonNoThanks, reviveAdsIcon, countdown, autoTimeout, timeoutDuration)

protected:
    // Overrides must call the base class.
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal& signal);
    void OnAdsReviveTimedOut(const ReviveTimeOutSignal&) { OnClickNoRevive(); }
    void OnReviveSuccessful(const ReviveSignal&) { Hide(); }
    void HandleAdsEvent(const AdsEvent& event);

    SignalBus* signalBus_ = nullptr;
    ReviveScreenState state_ = ReviveScreenState::Idle;
    ShowReviveAdsPopupSignal offer_;  // empty while none is open
};

}  // namespace game
