#include "game/player/currency/SongPurchase.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameService.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

int SongPurchase::Price() { return Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig.SongCoinCost; }

bool SongPurchase::IsFirstSold() {
    const auto& coins = Singleton::FeatureConfig().CurrencyConfig;
    return coins.IsEnabled() && coins.Config().CoinConfig.OnboardingType == CoinOnboardingType::ForceFirstPurchase;
}

bool SongPurchase::IsFirstDue(const ConfigSongDataItem& song) {
    return !GlobalService::Instance().cacheIsTutorialDone && IsFirstSold() && !SongUtilities::IsOwnedByPlayer(song);
}

engine::Wait SongPurchase::UntilCoinsArrive() { return engine::Seconds(1.2); }

bool SongPurchase::Buy(const ConfigSongDataItem& song, const std::string& reason, engine::Entity& button,
                       SignalBus* signals) {
    auto* coins = FindGameService<CurrencyService<CurrencyType>>();
    const CurrencyModifyContext context{.ModifySourceTransform = button,
                                        .ModifyReason = reason,
                                        .ModifySourceId = song.IdToString(),
                                        .AutoPlayEffects = true};
    if (!coins || !coins->TrySpendCurrency(CurrencyType::Coin, Price(), context)) return false;
    SongUtilities::UnlockSong(song, UNLOCK_METHOD::COIN, reason, signals);
    return true;
}

}  // namespace game
