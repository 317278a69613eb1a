#include "game/player/currency/SongCardCoinButton.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/currency/CurrencyServiceAssetConfig.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/player/currency/SongPurchase.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr const char *TOOLTIP_NOT_ENOUGH_COINS_MESSAGE = "coins.notEnough", *kReason = "buy_song_with_coin";

// The one tooltip that all coin buttons share.
struct NotEnoughCoins {
    Ref<CurrencyTooltip> tooltip;
    bool isShowed = false;
    std::string songId;  // whose button it stands at
};
PerRun<NotEnoughCoins> shared;

bool IsAfterTutorial() { return GlobalService::Instance().cacheIsTutorialDone; }

}  // namespace

// The tutorial's result lists copies that look open; the catalogue's song still wants its record.
bool SongCardCoinButton::CanBuy(const ConfigSongDataItem& song) {
    return IsAfterTutorial() ? SongUtilities::CanBeGiven(song) : !SongUtilities::IsOwnedByPlayer(song);
}

void SongCardCoinButton::Construct(Container& resolver, SignalBus* signalBus, CurrencyService<CurrencyType>* service) {
    resolver_ = &resolver;
    signalBus_ = signalBus;
    service_ = service;
}

void SongCardCoinButton::OnCreated() {
    if (!service_ || !signalBus_) return Owner().SetActive(false);
    using Change = CurrencyBalanceChangedSignal<CurrencyType>;
    using Toggle = CurrencyTooltipToggleSignal;
    subscriptions_.Add(signalBus_->Subscribe<Change>({*this, [this](const Change&) { UpdateCoinCost(); }}))
        .Add(signalBus_->Subscribe<Toggle>([](const Toggle& signal) { shared->isShowed = signal.IsActive; }));
    if (!IsAfterTutorial()) SyncSizeWithPlayButton();
    _button->clicked += {*this, [this] { TryBuySong(); }};
}

void SongCardCoinButton::SyncSizeWithPlayButton() const { RectBox::Need(Owner()).SetSize(_buttonPlaySize); }

void SongCardCoinButton::UpdateCoinCost() const {
    if (!service_) return;
    // The list has given this card to another song.
    const SongPtr song = _songCard ? _songCard->ConfigSongModel() : nullptr;
    if (shared->tooltip && shared->tooltip->ParentObject() == &Owner() && song && song->IdToString() != shared->songId)
        shared->tooltip->Hide();
    const bool isAffordable = service_->GetCurrencyBalance(CurrencyType::Coin) >= SongPurchase::Price();
    if (_buttonBackgroundVS) _buttonBackgroundVS->SetStateWithoutTransition(isAffordable ? 0 : 1);
    if (!_coinCostText) return;
    ShowAmount(*_coinCostText, SongPurchase::Price());
    _coinCostText->color = isAffordable ? Color() : _insufficientCoinColor;
    _coinCostText->outline.color = isAffordable ? _sufficientOutlineColor : _insufficientOutlineColor;
}

Task<> SongCardCoinButton::TryBuySong() {
    _button->SetInteractable(false);
    try {
        Buy();
    } catch (const std::exception& e) { LogV2::LogError(std::string("Error in TryBuySong: ") + e.what()); }
    co_await NextFrame();
    _button->SetInteractable(true);
}

void SongCardCoinButton::Buy() {
    const SongPtr song = _songCard->ConfigSongModel();
    if (!CanBuy(*song)) return _songCard->RefreshItemView();  // it was opened elsewhere meanwhile
    const auto card = _songCard;  // the list may take this button away as it hears of the purchase
    if (!SongPurchase::Buy(*song, kReason, Owner(), signalBus_)) return ToggleTooltip(!shared->isShowed);
    if (!card) return;
    card->RefreshItemView();
    card->PlayUnlockAnimation({});
}

void SongCardCoinButton::ToggleTooltip(bool isActive) {
    Ref<CurrencyTooltip>& tooltip = shared->tooltip;
    if (!tooltip) {
        const auto* assets = resolver_->TryResolve<CurrencyServiceAssetConfig>();
        if (!assets) return;
        tooltip = resolver_->Instantiate(*assets->CurrencyTooltipPrefab).Get<CurrencyTooltip>();
        tooltip->SetPersistent(true);
    }
    // One that has timed out, or stands at another button, is not closed by this tap.
    const bool shows = isActive || tooltip->ParentObject() != &Owner() || !tooltip->Active();
    tooltip->Setup(Owner(), IsAfterTutorial() ? _tooltipOrientation : TooltipOrientation::TopToLeft, _tooltipOffset);
    tooltip->SetMessage(LocalizationData::Get(TOOLTIP_NOT_ENOUGH_COINS_MESSAGE), _insufficientCoinColor);
    signalBus_->Fire(CurrencyTooltipToggleSignal{shows});
    shared->songId = _songCard->ConfigSongModel()->IdToString();
    if (shows) tooltip->Show();
    else tooltip->Hide();
}

}  // namespace game
