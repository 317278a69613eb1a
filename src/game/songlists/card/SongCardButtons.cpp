#include "game/songlists/card/SongCardButtons.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/sound/Clip.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/LayoutItem.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencyServiceAssetConfig.h"
#include "game/player/currency/SongCardCoinButton.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

const auto& Currency() { return Singleton::FeatureConfig().CurrencyConfig; }

void Resize(Entity& button, Vec2 size) {
    RectBox::Need(button).SetSize(size);
    LayoutItem& item = button.GetOrAdd<LayoutItem>();
    item.least = item.preferred = size;
}

}  // namespace

// ---------------------------------------------------------------- play buttons

void ButtonSongCardAnimation::ApplyEased(float eased) {
    if (!ShouldAnimate) return;
    if (_canvasGroup) _canvasGroup->alpha = eased;
    Owner().SetActive(eased > 0);
}

bool ButtonPlaySongCard::ShouldAnimate() const { return _buttonAnimation && _buttonAnimation->ShouldAnimate; }

void ButtonPlaySongCard::SetShouldAnimate(bool on) {
    if (_buttonAnimation) _buttonAnimation->ShouldAnimate = on;
}

void DefaultButtonPlaySongCard::SetupButtonPlay(Delegate<void()> onClick, ButtonPlayType buttonPlayType) {
    if (_buttonAnimation && _buttonAnimation->_canvasGroup) _buttonAnimation->_canvasGroup->alpha = 1;
    Owner().SetActive(true);
    const int look = static_cast<int>(buttonPlayType);
    if (_visualState && look < _visualState->NStates()) _visualState->SetStateWithoutTransition(look);
    SetupClickAction(std::move(onClick));
}

void DefaultButtonPlaySongCard::SetupClickAction(Delegate<void()> onClick) {
    _button->clicked.Clear();
    _button->clicked += {*this, [this, onClick] {
                             if (onClick) onClick();
                             OnClickPlayButton();
                         }};
}

void DefaultButtonPlaySongCard::PlayUnlockVFX(Delegate<void()> onComplete) {
    if (!_buttonUnlockVFX) return;
    _buttonUnlockVFX->Owner().SetActive(true);
    _buttonUnlockVFX->Restart();
    After(_unlockVFXDuration, [clip = _unlockVFXAudioClip] {
        if (clip) AudioEffectManager::Instance().PlaySoundOneShot(clip);
    });
    if (signalBus_) signalBus_->Fire(SongCardFocusVisualSignal{_songCard, _unlockVFXDuration, std::move(onComplete)});
}

// ---------------------------------------------------------------- which of them are shown

void SongCardPlayButtonAdapter::UpdatePlayButton(SongCardUGUI& songCard) {
    const ConfigSongDataItem& song = *songCard.ConfigSongModel();
    const bool inTutorial = !GlobalService::Instance().cacheIsTutorialDone;
    bool forSale = Currency().IsEnabled();
    if (forSale && inTutorial) {
        forSale = Currency().Config().CoinConfig.OnboardingType == CoinOnboardingType::ForceFirstPurchase &&
                  !SongUtilities::IsOwnedByPlayer(song);
    } else if (forSale) {
        forSale = SongCardCoinButton::CanBuy(song);  // the song of the day counts as unlocked
    }
    const bool showsCoins = forSale && GetCoinPlayButton(songCard);
    if (coinButton_) {
        coinButton_->Owner().SetActive(false);  // it looks at its song anew when it is switched on
        coinButton_->Owner().SetActive(showsCoins);
    }

    if (PlayRoad::WaitsForPack(song)) _defaultPlayButton->SetupButtonPlay({}, ButtonPlayType::Lock);
    else if (PlayRoad::NeedsVideo(song))
        _defaultPlayButton->SetupButtonPlay({&songCard, &SongCardUGUI::OnBtnLockAds}, ButtonPlayType::Ads);
    else _defaultPlayButton->SetupButtonPlay({&songCard, &SongCardUGUI::OnBtnUnlockLevel}, ButtonPlayType::Unlock);
    _defaultPlayButton->SetUp(songCard);
    _defaultPlayButton->Owner().SetActive(!(showsCoins && inTutorial));
    if (_buttonGroupAnimation) _buttonGroupAnimation->SetupGroupButton();
}

ButtonPlaySongCard* SongCardPlayButtonAdapter::GetCoinPlayButton(SongCardUGUI& songCard) {
    if (coinButton_ || !resolver_) return coinButton_.Get();
    const auto* assets = resolver_->TryResolve<CurrencyServiceAssetConfig>();
    const Entity* original = assets ? assets->BuyWithCoinsButtonPrefab.Get() : nullptr;
    if (!original) return nullptr;
    coinButton_ = resolver_->Instantiate(*original, _buttonContainer.Get()).Get<ButtonPlaySongCard>();
    coinButton_->SetUp(songCard);
    coinButton_->Owner().SetSiblingIndex(0);
    return coinButton_.Get();
}

void SongCardPlayButtonAdapter::SetShouldAnimate(bool on) {
    if (coinButton_) coinButton_->SetShouldAnimate(on);
    _defaultPlayButton->SetShouldAnimate(on);
}

// ---------------------------------------------------------------- the large slot and the small one

void SongCardButtonGroupAnimation::Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService) {
    signalBus_ = signalBus;
    currencyService_ = currencyService;
}

void SongCardButtonGroupAnimation::OnFirstFrame() {
    if (!signalBus_ || !currencyService_ || !Currency().IsEnabled()) return;
    using Change = CurrencyBalanceChangedSignal<CurrencyType>;
    balance_.Add(signalBus_->Subscribe<Change>({*this, [this](const Change& change) {
                                                    if (change.CurrencyType == CurrencyType::Coin) Arrange(true);
                                                }}));
}

void SongCardButtonGroupAnimation::OnDisabled() {
    buttonPlayWithCoins_ = nullptr;
    isSwapped_ = true;
    StopTurning();
    if (_buttonPlay) ApplyLayout();
}

bool SongCardButtonGroupAnimation::HasSufficientCoins() const {
    const int balance = currencyService_ ? currencyService_->GetCurrencyBalance(CurrencyType::Coin) : 0;
    return balance >= Currency().Config().CoinConfig.SongCoinCost;
}

void SongCardButtonGroupAnimation::SetupGroupButton() {
    buttonPlayWithCoins_ = nullptr;
    for (Entity* child : _buttonGroup->Children()) {
        if (child != _buttonPlay && child->OwnActive() && child->Get<ButtonPlaySongCard>())
            buttonPlayWithCoins_ = child;
    }
    Arrange(false);
}

void SongCardButtonGroupAnimation::Arrange(bool useAnimation) {
    if (buttonPlayWithCoins_ && _buttonPlay->OwnActive()) Swap(!HasSufficientCoins(), useAnimation);
    else Resize(buttonPlayWithCoins_ ? *buttonPlayWithCoins_ : *_buttonPlay, _sizePlayInit);
}

void SongCardButtonGroupAnimation::Swap(bool targetState, bool useAnimation) {
    if (!_buttonPlay->OwnActive()) return;
    if (std::exchange(isSwapped_, targetState) == targetState) return ApplyLayout();
    StopTurning();
    if (!useAnimation) return ApplyLayout();
    swapSequence_ = Sequence()
                        .Append(TurnTo(*_buttonGroup, {0, 90, 0}, _duration / 2).SetEase(_easeType))
                        .Call({this, &SongCardButtonGroupAnimation::ApplyLayout})
                        .Append(TurnTo(*_buttonGroup, Vec3(0), _duration / 2).SetEase(_easeType))
                        .SetTarget(*this);
}

void SongCardButtonGroupAnimation::StopTurning() {
    swapSequence_.Kill();
    if (_buttonGroup) _buttonGroup->SetLocalAngles(Vec3(0));
}

void SongCardButtonGroupAnimation::SetSizePlayInit(Vec2 size) {
    _sizePlayInit = size;
    ApplyLayout();
}

void SongCardButtonGroupAnimation::ApplyLayout() {
    if (!buttonPlayWithCoins_) return Resize(*_buttonPlay, _sizePlayInit);
    Entity& large = isSwapped_ ? *_buttonPlay : *buttonPlayWithCoins_;
    Entity& small = isSwapped_ ? *buttonPlayWithCoins_ : *_buttonPlay;
    Resize(large, _sizePlayInit);
    Resize(small, _sizeCoinInit);
    if (small.SiblingIndex() > large.SiblingIndex()) small.SetSiblingIndex(large.SiblingIndex());
}

// ---------------------------------------------------------------- buttons of features

void SongCardButton::OnCreated() {
    const auto forward = [this](Button* button, const Delegate<void()>& callback) {
        if (!button) return;
        button->clicked += {*this, [&callback] {
                                if (callback) callback();
                            }};
    };
    forward(_lockedButton.Get(), OnLockedButtonClick);
    forward(_unlockedButton.Get(), OnUnlockedButtonClick);
}

void SongCardButton::Init(SongCardUGUI& songCard) { _songCard = songCard; }
int SongCardButton::State() const { return _visualState ? _visualState->State() : -1; }

void SongCardButton::SetSate(int state, const Any& stateData) {
    if (_visualState) _visualState->SetState(state);
    SetUpStateData(state, stateData);
}

}  // namespace game
