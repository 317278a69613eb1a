#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/currency/CurrencyService.h"

namespace game {
namespace {

// Pays for every song, and more for what was reached in it for the first time.
class SongResultCoins {
public:
    SongResultCoins(SignalBus& signals, CurrencyService<CurrencyType>& purse) : purse_(purse) {
        subscription_ = signals.Subscribe<SongResultProcessedSignal>({this, &SongResultCoins::Pay});
    }
    void Dispose() const { subscription_.Dispose(); }

private:
    void Pay(const SongResultProcessedSignal& signal) const {
        const BeatCoinConfig& rates = Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig;
        const SongResultProcessedData& result = signal.ProcessedData;
        const int coins = rates.BasePay +
                          rates.StarRepeatMultiplier * (result.RepeatedStarCount + result.RepeatedCrownCount) +
                          rates.StarNewMultiplier * (result.NewStarCount + result.NewCrownCount);
        purse_.ModifyCurrency(CurrencyType::Coin, coins,
                              {.ModifyReason = "song_result", .ModifySourceId = signal.ResultContext.SongId});
    }
    CurrencyService<CurrencyType>& purse_;
    Subscription subscription_;
};

}  // namespace

// Brings coins into the game.
class CurrencyServiceInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return Singleton::FeatureConfig().CurrencyConfig.IsEnabled(); }
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<CurrencyBalanceChangedSignal<CurrencyType>>(builder);
        DeclareSignal<CoinSpendEffectCompletedSignal>(builder);
        builder.Register<CurrencyService<CurrencyType>>(Lifetime::Singleton);
        builder.RegisterEntryPoint<SongResultCoins>();
        GameFeatureInstaller::Install(builder);
    }
    DESCRIBED(CurrencyServiceInstaller)
};

}  // namespace game
