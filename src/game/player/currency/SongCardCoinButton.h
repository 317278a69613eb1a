#pragma once
#include "game/kit/container/Container.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/player/currency/CurrencyTooltip.h"
#include "game/songlists/card/ButtonPlaySongCard.h"
#include "game/ui/states/VisualState.h"

namespace game {

// The button on a song card that buys the song with coins. All songs cost the same.
class SongCardCoinButton : public ButtonPlaySongCard, public Injected<SongCardCoinButton> {
public:
    engine::Ref<engine::Label> _coinCostText;
    engine::Ref<VisualState> _buttonBackgroundVS;  // affordable, not affordable
    engine::Vec2 _buttonPlaySize{154, 52};
    engine::Color _insufficientCoinColor{1, 0.6f, 0.6f, 1};
    engine::Color _insufficientOutlineColor, _sufficientOutlineColor;
    engine::Vec3 _tooltipOffset{0};
    TooltipOrientation _tooltipOrientation = TooltipOrientation::TopToRight;

    // Whether coins would open the song. Those that wait for a level or a pack stay locked whatever record they have.
    static bool CanBuy(const ConfigSongDataItem& song);

    void Construct(Container& resolver, SignalBus* signalBus, CurrencyService<CurrencyType>* service);
    void SetTooltipOffset(engine::Vec3 offset) { _tooltipOffset = offset; }
    void SetTooltipOrientation(TooltipOrientation orientation) { _tooltipOrientation = orientation; }
    void SyncSizeWithPlayButton() const;
    void UpdateCoinCost() const;
    engine::Task<> TryBuySong();
    void ToggleTooltip(bool isActive);
    DESCRIBED(SongCardCoinButton, _coinCostText, _buttonBackgroundVS, _buttonPlaySize, _insufficientCoinColor,
              _insufficientOutlineColor, _sufficientOutlineColor, _tooltipOffset, _tooltipOrientation)

private:
    void OnCreated() override;
    void OnEnabled() override { UpdateCoinCost(); }
    void OnDestroyed() override { subscriptions_.Dispose(); }
    void Buy();

    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* service_ = nullptr;
    SubscriptionBag subscriptions_;
};

}  // namespace game
