#include "game/songlists/card/SongCardButtonGroupAnimation.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/LayoutItem.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/songlists/card/ButtonPlaySongCard.h"

namespace game {

using namespace engine;

namespace {

void Resize(Entity& button, Vec2 size) {
    RectBox::Need(button).SetSize(size);
    LayoutItem& item = button.GetOrAdd<LayoutItem>();
    item.least = item.preferred = size;
}

}  // namespace

void SongCardButtonGroupAnimation::Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService) {
    signalBus_ = signalBus;
    currencyService_ = currencyService;
}

void SongCardButtonGroupAnimation::OnFirstFrame() {
    if (!signalBus_ || !currencyService_ || !Singleton::FeatureConfig().CurrencyConfig.IsEnabled()) return;
    using Change = CurrencyBalanceChangedSignal<CurrencyType>;
    balance_.Add(signalBus_->Subscribe<Change>({*this, [this](const Change& change) {
                                                    if (change.CurrencyType == CurrencyType::Coin) Arrange(true);
                                                }}));
}

// OnDisabled has forgotten the buttons, and a card that was only hidden is not given its song again.
void SongCardButtonGroupAnimation::OnEnabled() {
    if (_buttonPlay) SetupGroupButton();
}

void SongCardButtonGroupAnimation::OnDisabled() {
    buttonPlayWithCoins_ = nullptr;
    isSwapped_ = true;
    StopTurning();
    if (_buttonPlay) ApplyLayout();
}

bool SongCardButtonGroupAnimation::HasSufficientCoins() const {
    const int balance = currencyService_ ? currencyService_->GetCurrencyBalance(CurrencyType::Coin) : 0;
    return balance >= Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig.SongCoinCost;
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

}  // namespace game
