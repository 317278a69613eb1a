#include "game/result/PlaySettlement.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/ISongResultProcessor.h"
#include "game/rewards/DailyQuestService.h"
#include "game/session/audio/AudioDeviceDetector.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr int kStars = 3;  // what the counter has beyond them are crowns

engine::PerRun<PlaySettlement> latest;

template <class T>
T* Find(Container* scope) {
    return scope ? scope->TryResolve<T>() : nullptr;
}

void ReportQuests() {
    using enum DAILYQUEST_PARAM;
    const Counter& play = TheCounter();
    if (play.star < kStars) return;
    DailyQuestService& quests = DailyQuestService::Instance();
    if (AudioDeviceDetector::IsHeadsetConnected()) quests.ReportDailyQuest({{HEADPHONE, 1}}, false);
    quests.ReportDailyQuest({{HIT_PERFECT, play.perfect}, {SCORE, play.GetQuantity(Counter::KeyScore)}}, false);
}

}  // namespace

SongResultContext ResultContextOfPlay() {
    const Counter& play = TheCounter();
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    return {.SongId = song ? song->GetCorrectSongId() : "",
            .Score = play.GetQuantity(Counter::KeyScore),
            .Star = std::min(play.star, kStars),
            .Crown = std::max(play.star - kStars, 0),
            .NoteTappedCount = play.tile_hit,
            .ReviveAdsCount = play.cache_ads_continue};
}

PlaySettlement SettlePlay(Container* scope) {
    if (std::exchange(TheCounter().isResultPaid, true)) return *latest;

    PlaySettlement play{.context = ResultContextOfPlay()};
    auto* processor = Find<ISongResultProcessor>(scope);
    play.data = processor ? processor->Process(play.context) : SongResultProcessor().Process(play.context);
    ReportQuests();
    // Coins and experience are written at once. The record goes with them: what a frame writes reaches the disk as one,
    // and a kill can neither lose the pay nor let the same stars be paid as new a second time.
    PlayerDataService::Instance().ForceSave(false);

    const auto* calculator = Find<ICurrencyCalculator<SongResultProcessedData>>(scope);
    const bool paysCoins = Singleton::FeatureConfig().CurrencyConfig.IsEnabled() && calculator;
    if (paysCoins) play.coins = calculator->Calcuate(play.data);
    *latest = play;
    if (auto* signals = Find<SignalBus>(scope)) {
        signals->Fire(SongResultProcessedSignal{play.context, play.data});
        if (paysCoins) {
            signals->Fire(ModifyCurrencySignal<CurrencyType>{
                CurrencyType::Coin,
                play.coins,
                {.ModifyReason = "song_result", .ModifySourceId = play.context.SongId}});
        }
    }
    play.isFresh = true;
    return play;
}

}  // namespace game
