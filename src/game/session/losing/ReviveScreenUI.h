#pragma once
#include "engine/time/Routine.h"
#include "game/kit/container/Injected.h"
#include "game/session/losing/ReviveSignals.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class RectBox;
}  // namespace engine

namespace game {

class ButtonReplay;
class IInGameReplayCondition;
class SignalBus;

enum class ReviveScreenState : std::uint8_t { Idle, CountDown, WaitRewardAds };

// Offers the way back into a lost play: the moon sinks while the player thinks about it, and a tap on the lit tile
// raises it again, for coins or for a video. Taps elsewhere let it sink faster.
class ReviveScreenUI : public engine::Component, public Injected<ReviveScreenUI> {
public:
    // --- the scene
    engine::Ref<engine::CanvasGroup> content;
    engine::Ref<engine::RectBox> moon;    // in a box that ends at the horizon
    engine::Ref<engine::Image> timeLeft;  // around it
    engine::Ref<engine::Label> seconds;
    engine::Ref<engine::RectBox> tile;         // to tap
    engine::Ref<engine::Entity> video, coins;  // what it costs
    engine::Ref<engine::Label> price;
    std::vector<engine::Ref<engine::Entity>> hidden;  // of the field, while it is asked

    engine::Ref<ButtonReplay> replay;  // the song from its beginning

    void Construct(SignalBus* signalBus, std::vector<IInGameReplayCondition*> replayConditions) {
        signalBus_ = signalBus;
        replayConditions_ = std::move(replayConditions);
    }
    void OnTileClick();
    void OnBackgroundClick();
    void OnReplayClick();
    void OnLeaveClick();  // the same as waiting for the end of the countdown
    ReviveScreenState State() const { return state_; }

    DESCRIBED(ReviveScreenUI, content, moon, timeLeft, seconds, tile, video, coins, price, hidden, replay, OnTileClick,
              OnBackgroundClick, OnReplayClick, OnLeaveClick)

private:
    void OnCreated() override;
    void OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal& signal);
    void OnReviveSuccessful(const ReviveSignal&);
    engine::Routine CountDown();
    engine::Routine ReviveByCoins();
    engine::Routine OfferReplay();
    void Show(bool on) const;
    void ShowTimeLeft() const;
    void PlaceTile() const;
    void StopCountdown(ReviveScreenState next);

    SignalBus* signalBus_ = nullptr;
    std::vector<IInGameReplayCondition*> replayConditions_;
    ReviveScreenState state_ = ReviveScreenState::Idle;
    ShowReviveAdsPopupSignal offer_;
    float reviveTime_ = 0, countdown_ = 1;  // seconds left, and of all
    bool withCoins_ = false;
};

}  // namespace game
