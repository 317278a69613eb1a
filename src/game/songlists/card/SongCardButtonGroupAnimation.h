#pragma once
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/currency/CurrencySignals.h"

namespace game {

class SignalBus;

// Gives the large slot of a locked card to the coin button when the player can pay, else to the video button.
class SongCardButtonGroupAnimation : public engine::Component, public Injected<SongCardButtonGroupAnimation> {
public:
    engine::Ref<engine::Entity> _buttonGroup, _buttonPlay;
    engine::Vec2 _sizePlayInit{168, 120}, _sizeCoinInit{110, 50};  // the large slot and the small one
    float _duration = 0.4f;
    engine::Ease _easeType = engine::Ease::InOutQuad;

    void Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService);
    void SetupGroupButton();
    void Swap(bool targetState, bool useAnimation);  // true makes the play button the large one, false the coin button
    bool HasSufficientCoins() const;
    void SetSizePlayInit(engine::Vec2 size);

    DESCRIBED(SongCardButtonGroupAnimation, _buttonGroup, _buttonPlay, _sizePlayInit, _sizeCoinInit, _duration,
              _easeType)

private:
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { balance_.Dispose(); }
    void Arrange(bool useAnimation);
    void ApplyLayout();
    void StopTurning();

    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* currencyService_ = nullptr;
    SubscriptionBag balance_;
    engine::Ref<engine::Entity> buttonPlayWithCoins_;
    engine::Tween swapSequence_;
    bool isSwapped_ = true;
};

}  // namespace game
