#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class ReviveCountdown;
class ReviveWithCoins;
class SignalBus;
class VisualState;

// The lit tile of the revive screen: what it costs, and how long it waits.
class ReviveTileUI : public engine::Component, public Injected<ReviveTileUI> {
public:
    engine::Ref<engine::Image> mainSprite, timerSprite;  // dim, and lit for as long as there is time
    engine::Ref<ReviveWithCoins> reviveWithCoins;
    engine::Ref<VisualState> visualState;    // its states: 0 for a video, 1 for coins
    engine::Ref<ReviveCountdown> countdown;  // not below this tile, as it runs while the tile is still hidden

    void Construct(SignalBus* signalBus);
    void SetButtonClickCallback(engine::Delegate<void()> callback) { buttonClickCallback_ = std::move(callback); }
    void UpdateTileVisuals(engine::Ref<engine::Sprite> sprite) const;
    void UpdateTileSize(engine::Vec2 size) const;
    void ToggleActiveState(bool on) const { Owner().SetActive(on); }
    void UpdateState();  // asks for coins when the player has enough, else for a video
    // Until the countdown runs, a tap was still meant for the song, which the player may not yet know to be lost.
    bool TakesTaps() const { return Active() && isReady_; }
    void OnClick() const;

    void ResetCountdown();
    void StartReviveCountdown();  // from its full length
    void UpdateReviveTime(float delta) const;
    void StopCountdown() const;
    void ReviveTimeOut() const;

    DESCRIBED(ReviveTileUI, mainSprite, timerSprite, reviveWithCoins, visualState, countdown, OnClick)

private:
    void OnCountdownChanged(float part) const;

    SignalBus* signalBus_ = nullptr;
    engine::Delegate<void()> buttonClickCallback_;  // called for a tap that is not paid with coins
    bool hasSufficientCoins_ = false;
    bool isReady_ = false;
};

}  // namespace game
