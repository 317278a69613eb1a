#include "game/result/PlaySettlement.h"

#include "game/audio/AudioDeviceDetector.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/JsonSave.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/liveops/challenge/EventChallenge.h"
#include "game/liveops/notes/NoteCollectionService.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/AfterPlay.h"
#include "game/result/ISongResultProcessor.h"
#include "game/rewards/DailyQuestService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

struct UnpaidPlay {
    std::optional<PlaySettlement> play;
    DESCRIBED(UnpaidPlay, play)
};
struct Settlements {
    JsonSave<UnpaidPlay> unpaid{"UnpaidPlay"};
    PlaySettlement latest;
};
engine::PerRun<Settlements> settlements;

template <class T>
T* Find(Container* scope, const Key& key = {}) {
    return scope ? scope->TryResolve<T>(key) : nullptr;
}

SongResultProcessedData Process(Container* scope, const SongResultContext& context) {
    auto* processor = Find<ISongResultProcessor>(scope);
    if (!processor && GlobalService::Instance().playmode == GAME_PLAY_MODE::SONG_CHALLENGE)
        processor = Find<ISongResultProcessor>(scope, EventChallengeType::SongChallenge);
    return processor ? processor->Process(context) : SongResultProcessor().Process(context);
}

bool IsSame(const SongResultContext& a, const SongResultContext& b) {
    const auto figures = [](const SongResultContext& play) {
        return std::tie(play.SongId, play.Score, play.Star, play.Crown, play.NoteTappedCount);
    };
    return figures(a) == figures(b);
}

// Called in the frame in which the record is stored: a kill keeps the song and its notes, or neither.
void KeepNotes() {
    if (NoteCollectionService* jar = NoteCollectionService::Find()) jar->KeepNotes();
}

void ReportQuests(const PlaySettlement& play) {
    using enum DAILYQUEST_PARAM;
    if (play.context.Star < kStars) return;
    DailyQuestService& quests = DailyQuestService::Instance();
    if (play.hasHeadphones) quests.ReportDailyQuest({{HEADPHONE, 1}}, false);
    std::vector<ReportQuestModel> reports{{HIT_PERFECT, play.perfectHits}, {SCORE, play.context.Score}};
    const QuestElementModel* quest = quests.GetCurrentQuest();
    if (const auto item = quest ? quest->Config() : nullptr; item && item->customData == play.context.SongId)
        reports.push_back({PLAY_SONG_STAR, play.context.Star});
    quests.ReportDailyQuest(reports, false);
}

// All of it is written in this frame, and what a frame writes reaches the disk as one: a kill can neither lose the pay
// nor have it paid a second time.
void PayWhatIsOwed(Container* scope) {
    const auto play = std::exchange(settlements->unpaid->play, {});
    if (!play) return;
    if (settlements->latest.context.SongId.empty()) LogV2::Log("[PlaySettlement] owed from an earlier run");
    settlements->unpaid.Save();
    ReportQuests(*play);
    auto* signals = Find<SignalBus>(scope);
    if (!signals) return;
    signals->Fire(SongResultProcessedSignal{play->context, play->data});
    if (!Singleton::FeatureConfig().CurrencyConfig.IsEnabled()) return;
    signals->Fire(ModifyCurrencySignal<CurrencyType>{
        CurrencyType::Coin, play->coins, {.ModifyReason = "song_result", .ModifySourceId = play->context.SongId}});
}

void StorePlay(Container* scope) {
    if (!TheCounter().isPayNoted) PayWhatIsOwed(scope);  // an earlier play may still be unpaid
    PlaySettlement play;
    play.context = ResultContextOfPlay();
    if (std::exchange(TheCounter().isPayNoted, true) && IsSame(play.context, settlements->latest.context)) return;

    play.data = Process(scope, play.context);
    const auto* calculator = Find<ICurrencyCalculator<SongResultProcessedData>>(scope);
    if (Singleton::FeatureConfig().CurrencyConfig.IsEnabled() && calculator)
        play.coins = calculator->Calcuate(play.data);
    play.perfectHits = TheCounter().perfect;
    play.hasHeadphones = AudioDeviceDetector::IsHeadsetConnected();
    settlements->latest = play;
    settlements->unpaid->play = std::move(play);
    settlements->unpaid.Save();
    KeepNotes();
    PlayerDataService::Instance().ForceSave(false);
}

}  // namespace

int StarsOfPlay() { return std::max(TheCounter().star, TheCounter().GetQuantity(Counter::KeyStar)); }

SongResultContext ResultContextOfPlay() {
    const Counter& play = TheCounter();
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    return {.SongId = song ? song->GetCorrectSongId() : "",
            .Score = play.GetQuantity(Counter::KeyScore),
            .Star = std::min(StarsOfPlay(), kStars),
            .Crown = std::max(StarsOfPlay() - kStars, 0),
            .NoteTappedCount = play.tile_hit,
            .ReviveAdsCount = play.cache_ads_continue};
}

void StoreRound(Container* scope) {
    if (!TheCounter().isResultPaid) StorePlay(scope);
}

void StoreEventSong(SignalBus* signals) {
    if (std::exchange(TheCounter().isResultStored, true) || !signals) return;
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    signals->Fire(EventSongResultSignal{{.SongId = song ? song->IdToString() : "", .Star = StarsOfPlay()}});
    KeepNotes();
}

PlaySettlement SettlePlay(Container* scope) {
    if (const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        song && OlderPlayController::IsFor(*song)) {  // the older play counts its points in its own way
        const SongResultContext context = ResultContextOfPlay();
        return {.context = context, .data = SongResultProcessor().Process(context)};
    }
    if (std::exchange(TheCounter().isResultPaid, true)) return settlements->latest;
    StorePlay(scope);
    PayWhatIsOwed(scope);
    PlaySettlement play = settlements->latest;
    play.isFresh = true;
    return play;
}

void SettleAtHome(Container* scope) {
    if (HasResultForHome()) return;
    TheCounter().isResultPaid |= TheCounter().isPayNoted;
    PayWhatIsOwed(scope);
}

bool IsPayOwed() { return settlements->unpaid->play.has_value(); }

}  // namespace game
