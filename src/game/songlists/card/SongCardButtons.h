#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/songlists/card/ISongCard.h"
#include "game/songlists/card/SongCardDecorations.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
class CanvasGroup;
class Clip;
class Particles;
}  // namespace engine

namespace game {

class Container;
class SignalBus;
class SongCardUGUI;
class VisualState;

enum class ButtonPlayType : int { Unlock = 0, Ads = 1, Lock = 2 };

// Fades the play button of a song with stars in and out as its card opens and closes.
class ButtonSongCardAnimation : public engine::Component, public IEasedAnimatable {
public:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    bool ShouldAnimate = false;

    void ApplyEased(float eased) override;
    DESCRIBED(ButtonSongCardAnimation, _canvasGroup)
};

// A button that starts or buys the song of its card.
class ButtonPlaySongCard : public engine::Component {
public:
    engine::Ref<engine::Button> _button;
    engine::Ref<ButtonSongCardAnimation> _buttonAnimation;
    engine::Event<> OnClickPlayButton;  // after the card's own action

    virtual void SetUp(ISongCard<ConfigSongDataItem>& songCard) { _songCard = songCard; }
    bool ShouldAnimate() const;
    void SetShouldAnimate(bool on);
    DESCRIBED(ButtonPlaySongCard, _button, _buttonAnimation)

protected:
    engine::Ref<ISongCard<ConfigSongDataItem>> _songCard;
};

// The play button that every card has (templates/songs/PlayButton): it plays, or asks for a video.
class DefaultButtonPlaySongCard : public ButtonPlaySongCard, public Injected<DefaultButtonPlaySongCard> {
public:
    engine::Ref<VisualState> _visualState;  // by ButtonPlayType
    engine::Ref<engine::Particles> _buttonUnlockVFX;
    engine::Ref<engine::Clip> _unlockVFXAudioClip;
    float _unlockVFXDuration = 1;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void SetupButtonPlay(engine::Delegate<void()> onClick, ButtonPlayType buttonPlayType);
    void SetupClickAction(engine::Delegate<void()> onClick);
    void PlayUnlockVFX(engine::Delegate<void()> onComplete);

    DESCRIBED(DefaultButtonPlaySongCard, _visualState, _buttonUnlockVFX, _unlockVFXAudioClip, _unlockVFXDuration)

private:
    SignalBus* signalBus_ = nullptr;
};

// Gives the large slot of a locked card to the coin button when the player can pay, else to the video button.
class SongCardButtonGroupAnimation : public engine::Component, public Injected<SongCardButtonGroupAnimation> {
public:
    engine::Ref<engine::Entity> _buttonGroup, _buttonPlay;
    engine::Vec2 _sizePlayInit{168, 120}, _sizeCoinInit{110, 50};  // the large slot and the small one
    float _duration = 0.4f;
    engine::Ease _easeType = engine::Ease::InOutQuad;

    void Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService);
    void SetupGroupButton();
    void Swap(bool targetState, bool useAnimation);  // true: the play button is the large one
    bool HasSufficientCoins() const;
    void SetSizePlayInit(engine::Vec2 size);

    DESCRIBED(SongCardButtonGroupAnimation, _buttonGroup, _buttonPlay, _sizePlayInit, _sizeCoinInit, _duration,
              _easeType)

private:
    void OnFirstFrame() override;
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

// Chooses which play buttons a card shows.
class SongCardPlayButtonAdapter : public engine::Component, public Injected<SongCardPlayButtonAdapter> {
public:
    engine::Ref<DefaultButtonPlaySongCard> _defaultPlayButton;
    engine::Ref<engine::Entity> _buttonContainer;
    engine::Ref<SongCardButtonGroupAnimation> _buttonGroupAnimation;

    void Construct(Container* resolver) { resolver_ = resolver; }
    void UpdatePlayButton(SongCardUGUI& songCard);
    void SetShouldAnimate(bool on);

    DESCRIBED(SongCardPlayButtonAdapter, _defaultPlayButton, _buttonContainer, _buttonGroupAnimation)

private:
    ButtonPlaySongCard* GetCoinPlayButton(SongCardUGUI& songCard);  // made at first need; null without the currency

    Container* resolver_ = nullptr;
    engine::Ref<ButtonPlaySongCard> coinButton_;
};

// A button that a feature puts on a card.
class SongCardButton : public engine::Component {
public:
    engine::Ref<VisualState> _visualState;
    engine::Ref<engine::Button> _lockedButton, _unlockedButton;
    std::string placementID;
    engine::Delegate<void()> OnLockedButtonClick, OnUnlockedButtonClick;

    void Init(SongCardUGUI& songCard);
    int State() const;  // -1 without a visual state
    void SetSate(int state, const engine::Any& stateData);
    virtual void SetUpStateData(int /*state*/, const engine::Any& /*stateData*/) {}

    DESCRIBED(SongCardButton, _visualState, _lockedButton, _unlockedButton, placementID)

protected:
    void OnCreated() override;
    engine::Ref<SongCardUGUI> _songCard;
};

}  // namespace game
