#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/currency/CurrencyServiceAnalytics.h"
#include "game/player/currency/CurrencyServiceAssetConfig.h"

namespace game {
namespace {

const BeatCoinConfig& CoinConfig() { return Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig; }

// Pays for every song, and more for what was reached in it for the first time.
class SongResultCoinCalculator : public ICurrencyCalculator<SongResultProcessedData> {
public:
    int Calcuate(const SongResultProcessedData& result) const override {
        const bool mustAffordSong = !GlobalService::Instance().cacheIsTutorialDone &&
                                    coinConfig_.OnboardingType == CoinOnboardingType::ForceFirstPurchase;
        return mustAffordSong ? CalculateTutorialCoinReward() : CalculateResultCoinReward(result);
    }

private:
    int CalculateResultCoinReward(const SongResultProcessedData& result) const {
        return coinConfig_.BasePay +
               coinConfig_.StarRepeatMultiplier * (result.RepeatedStarCount + result.RepeatedCrownCount) +
               coinConfig_.StarNewMultiplier * (result.NewStarCount + result.NewCrownCount);
    }
    int CalculateTutorialCoinReward() const { return coinConfig_.OnboardingCoinRewardAmount; }

    const BeatCoinConfig coinConfig_ = CoinConfig();
};

// Pays the coins of the get-more-coins video. It lives for the run, because the popup is gone before the video ends.
class GetMoreCoinsReward {
public:
    explicit GetMoreCoinsReward(SignalBus& signals) : signals_(signals) {
        subscription_ = signals.Subscribe<GetMoreCoinsRewardSignal>({this, &GetMoreCoinsReward::OnGetMoreCoinsReward});
    }
    void Dispose() const { subscription_.Dispose(); }

private:
    void OnGetMoreCoinsReward(const GetMoreCoinsRewardSignal&) const {
        signals_.Fire(
            ModifyCurrencySignal<CurrencyType>{CurrencyType::Coin,
                                               CoinConfig().GetMoreCoinsAmount,
                                               {.ModifyReason = "get_more_coins",
                                                .ModifySourceId = engine::KeyToText(SceneManager::CurrentScene()),
                                                .AutoPlayEffects = true}});
    }
    SignalBus& signals_;
    Subscription subscription_;
};

}  // namespace

// Brings coins into the game.
class CurrencyServiceInstaller : public GameFeatureInstaller {
public:
    engine::Ref<CurrencyServiceAssetConfig> _assetConfig;

    bool CanInstall() const override { return Singleton::FeatureConfig().CurrencyConfig.IsEnabled(); }
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<ModifyCurrencySignal<CurrencyType>>(builder);
        DeclareSignal<CurrencyBalanceChangedSignal<CurrencyType>>(builder);
        DeclareSignal<PlayCoinEffect>(builder);
        DeclareSignal<CoinSpendEffectCompletedSignal>(builder);
        DeclareSignal<CurrencyTooltipToggleSignal>(builder);
        DeclareSignal<GetMoreCoinsRewardSignal>(builder);
        DeclareSignal<CurrencyTopWidgetToggleSignal>(builder);
        GameFeatureInstaller::Install(builder);
        if (_assetConfig) builder.RegisterInstance(*_assetConfig);
        builder.Register<CurrencyModel<CurrencyType>>(Lifetime::Singleton);
        builder.Register<CurrencyService<CurrencyType>>(Lifetime::Singleton);
        builder.Register<CurrencyServiceAnalytics>(Lifetime::Singleton);
        builder.Register<GetMoreCoinsReward>(Lifetime::Singleton);
        builder.Register<SongResultCoinCalculator>(Lifetime::Singleton)
            .As<ICurrencyCalculator<SongResultProcessedData>>();
    }
    // They listen from here on, so that no grant is lost.
    void OnContainerBuilt(Container& resolver) override {
        resolver.Resolve<CurrencyService<CurrencyType>>();
        resolver.Resolve<CurrencyServiceAnalytics>();
        resolver.Resolve<GetMoreCoinsReward>();
    }
    DESCRIBED(CurrencyServiceInstaller, _assetConfig)
};

}  // namespace game
