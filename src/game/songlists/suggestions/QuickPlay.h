#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/container/Injected.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencyService.h"
#include "game/result/list/ResultSongList.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/filters/ISongFilterStrategy.h"

namespace game {

class ContainerBuilder;
class HomeTabButton;
class QuickPlayButtonVisualHandler;
class SignalBus;
class VisualState;
struct QuickPlaySongChangeSignal;

// A tab's songs as they want to be played (PlayOrder.h).
class QuickPlaySongFilterStrategy : public ISongFilterStrategy {
public:
    std::string Key() const override { return "All"; }
    int Order() const override { return -100; }
    SongList GetSongConfigs(const SongFilterContext& context) override;
};

// After a result, the first ten of them.
class QuickPlayResultSongListController : public ResultSongListController {
public:
    static bool IsWanted();
    SongList GetSongList() override;
    bool CanGetSongList() const override;
};

class QuickPlaySongSystemInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(QuickPlaySongSystemInstaller)
};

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
        bought_.reset();
    }
    void OnQuickPlaySongChange(const QuickPlaySongChangeSignal& signal);
    void QuickPlaySongNoAds(const SongPtr& song);
    bool PaysWithCoins() const;  // where no video can be had, and they suffice
    void BuyWithCoins();

    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* coins_ = nullptr;
    SongPtr bought_;  // it starts when the coins have flown
    SubscriptionBag signals_;
    SongPtr song_;
};

// Puts that button into the middle of the bottom bar. On any other tab than home, a tab button leads back.
class QuickPlayBottomBarButtonAdapter : public engine::Component, public Injected<QuickPlayBottomBarButtonAdapter> {
public:
    engine::Ref<HomeTabButton> _originalHomeTabButton, _quickPlayHomeTabButton;
    engine::Ref<HomeQuickPlayButton> _quickPlayButton;
    float _quickPlayButtonAddonWidth = 12;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    DESCRIBED(QuickPlayBottomBarButtonAdapter, _originalHomeTabButton, _quickPlayHomeTabButton, _quickPlayButton,
              _quickPlayButtonAddonWidth)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { messages_.Clear(); }
    void ShowFor(MergeSceneType tab);

    SignalBus* signalBus_ = nullptr;
    MessageSubscriptions messages_;
};

// Switches the result screen's bottom bar to its second state while quick play is on.
class QuickPlayResultBottomBarVisualAdapter : public engine::Component {
public:
    engine::Ref<VisualState> _bottomBarVisualState;
    DESCRIBED(QuickPlayResultBottomBarVisualAdapter, _bottomBarVisualState)

private:
    void OnFirstFrame() override;
};

}  // namespace game
