#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencyService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class QuickPlayButtonVisualHandler;
class SignalBus;
struct QuickPlaySongChangeSignal;

// The large button of the home screen. It plays the song whose card the player has opened, else the one whose turn it
// is; while the song of the day is to be chosen, it leads to that.
class HomeQuickPlayButton : public engine::Component, public Injected<HomeQuickPlayButton> {
public:
    engine::Ref<QuickPlayButtonVisualHandler> _buttonVisualHandler;

    void Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* coins);
    void QuickPlayButton_OnClicked();
    float ButtonWidth() const;
    DESCRIBED(HomeQuickPlayButton, _buttonVisualHandler, QuickPlayButton_OnClicked)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override {
        signals_.Dispose();
        isBuying_ = false;
    }
    void OnQuickPlaySongChange(const QuickPlaySongChangeSignal& signal);
    void QuickPlaySongNoAds(const SongPtr& song);
    bool PaysWithCoins() const;  // true without a network, where no video can be had, if there are enough coins
    engine::Routine BuyWithCoins();

    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* coins_ = nullptr;
    SubscriptionBag signals_;
    SongPtr song_;
    bool isBuying_ = false;  // the song starts when the coins have flown
};

}  // namespace game
