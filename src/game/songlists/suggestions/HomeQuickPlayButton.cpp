#include "game/songlists/suggestions/HomeQuickPlayButton.h"

#include "engine/draw/SpriteShape.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/home/PopupSessionController.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/SongPurchase.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/suggestions/QuickPlayButtonVisualHandler.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"

namespace game {

using namespace engine;

void HomeQuickPlayButton::Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* coins) {
    coins_ = Singleton::FeatureConfig().CurrencyConfig.IsEnabled() ? coins : nullptr;
    _buttonVisualHandler->coinsInsteadOfVideo = {this, &HomeQuickPlayButton::PaysWithCoins};
    signalBus_ = signalBus;
}

void HomeQuickPlayButton::OnCreated() {
    if (!Singleton::FeatureConfig().QuickPlayButton.IsEnabled()) Owner().SetActive(false);
}

void HomeQuickPlayButton::OnEnabled() {
    if (!signalBus_) return;
    signals_.Add(signalBus_->Subscribe<QuickPlaySongChangeSignal>({this, &HomeQuickPlayButton::OnQuickPlaySongChange}));
    // Any purchase may have opened its song.
    signals_.Add(signalBus_->Subscribe<SongUnlockSignal>(
        {*this, [this](const SongUnlockSignal&) { _buttonVisualHandler->UpdateButtonVisuals(song_); }}));
}

float HomeQuickPlayButton::ButtonWidth() const { return RectBox::Need(Owner()).Width(); }

void HomeQuickPlayButton::OnQuickPlaySongChange(const QuickPlaySongChangeSignal& signal) {
    song_ = signal.CurrentExpandedSongID == -1 ? signal.FirstSongInCurrentList
                                               : CatalogueSong(signal.CurrentExpandedSongID);
    _buttonVisualHandler->UpdateButtonVisuals(song_);
}

void HomeQuickPlayButton::QuickPlayButton_OnClicked() {
    if (isBuying_) return;
    if (!song_) {  // the player has to choose the song of the day first
        auto* choice = FindGameService<DailySongChoiceService>();
        if (choice && DailySongChoiceService::IsAwaited()) choice->Offer();
        return;
    }
    const QuickPlayFace shown = _buttonVisualHandler->CurrentButtonState();
    _buttonVisualHandler->UpdateButtonVisuals(song_);
    if (PlayRoad::NeedsVideo(*song_) && PaysWithCoins()) {
        if (shown == _buttonVisualHandler->CurrentButtonState())
            StartStep(BuyWithCoins());  // only if the button already showed the coins: nobody pays by surprise
        return;
    }
    const bool isNext = _buttonVisualHandler->CurrentButtonState() >= QuickPlayFace::Next;
    const bool needsVideo = PlayRoad::NeedsVideo(*song_);
    GlobalService::Instance().CurrentSongPlayType =
        needsVideo ? (isNext ? "next_ad_home" : "play_ad_home") : (isNext ? "next_home" : "play_home");
    if (!needsVideo) return QuickPlaySongNoAds(song_);
    const int method = isNext ? UNLOCK_METHOD::QUICK_PLAY_NEXT_WITH_ADS : UNLOCK_METHOD::QUICK_PLAY_NORMAL_WITH_ADS;
    SongVideoUnlock::Instance().Ask(
        {.song = song_, .unlockMethod = method, .play = {this, &HomeQuickPlayButton::QuickPlaySongNoAds}});
}

bool HomeQuickPlayButton::PaysWithCoins() const {
    return coins_ && !PopupSessionController::HasInternet() &&
           coins_->GetCurrencyBalance(CurrencyType::Coin) >= SongPurchase::Price();
}

Routine HomeQuickPlayButton::BuyWithCoins() {
    isBuying_ = true;
    const SongPtr song = song_;
    if (SongPurchase::Buy(*song, "quick_play_with_coin", Owner(), signalBus_)) {
        co_await SongPurchase::UntilCoinsArrive();
        if (!IsSongStarting()) QuickPlaySongNoAds(song);  // a card's button may have been quicker
    }
    isBuying_ = false;
}

void HomeQuickPlayButton::QuickPlaySongNoAds(const SongPtr& song) {
    song->IsQuickPlayed = true;  // only now: a video that is given up leaves no mark
    const auto before = [song] {
        GlobalService& session = GlobalService::Instance();
        session.detailedSongLocation = session.GetDetailSongLoc(1, "");
        AnalyticsHelper::LogSongClick(*song, "normal");
    };
    StartPlay(song, {.transition = PlayTransition::Cover, .before = before});
}

}  // namespace game
