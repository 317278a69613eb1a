// The result scene's ways into the next play: the Next button, its countdown, and the replay.
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/IDFAHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/SongPurchase.h"
#include "game/result/AfterPlay.h"
#include "game/result/ResultSceneController.h"
#include "game/result/list/ResultSuggestSong.h"
#include "game/social/share/SocialPost.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/difficulty/ChooseDifficultyPopup.h"
#include "game/songs/Stars.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/tutorial/steps/TutorialStepSystem.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

using namespace engine;

namespace {

constexpr const char *kNextButton = "next_btn", *kNextResult = "next_result";

bool HasQuickPlay() { return Singleton::FeatureConfig().QuickPlayButton.IsEnabled(); }
SongPtr CurrentSong() { return GlobalService::Instance().CurrentSongPlay(); }

}  // namespace

// --- the Next button

void ResultSceneController::SetNextButtonVisualState(NextButtonVS state) {
    using enum NextButtonVS;
    if (HasQuickPlay()) state = state == NormalNext ? QuickPlayNext : state == NormalNextAds ? QuickPlayNextAds : state;
    nextState_ = state;
    _nextBtnVS->SetStateWithoutTransition(static_cast<int>(state));
}

void ResultSceneController::OnClaimSongPackReward(const Message&) {
    const SongPtr& first = suggestSong->GetFirstSongSuggestion();
    if (!first) return;
    const bool isFree = SongCardUGUI::CheckSongUnlock(*first) || first->HasSubSongs();
    SetNextButtonVisualState(isFree ? NextButtonVS::NormalNext : NextButtonVS::NormalNextAds);
}

void ResultSceneController::HideAdIconInNext(const SongPtr& unlockedSong) {
    const SongPtr& first = suggestSong->GetFirstSongSuggestion();
    if (unlockedSong && first && unlockedSong->id == first->id && SongCardUGUI::CheckSongUnlock(*first)) {
        SetNextButtonVisualState(NextButtonVS::NormalNext);
    }
}

void ResultSceneController::NextSong(std::string songPlayType) {
    if (isChangeScene_) return;
    CancelAutoStart();
    AudioEffectManager::Instance().PlayTabChange();
    const auto [song, mode] = suggestSong->GetFirstSongWithPlayMode();
    if (!song) return;
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    const bool showsVideo = nextState_ == NextButtonVS::NormalNextAds || nextState_ == NextButtonVS::QuickPlayNextAds;
    // The first song costs the same here as on its card. Who lacks the coins still gets on.
    if (SongPurchase::IsFirstDue(*song) &&
        SongPurchase::Buy(*song, "buy_song_with_coin", _nextBtnVS->Owner(), signalBus_))
        StartStep(PlayBought(song, songPlayType));
    else if (showsVideo && !SongCardUGUI::CheckSongUnlock(*song)) UnlockAndPlay(song);
    else if (song->HasSubSongs() && record && record->star >= kStars) ChooseDifficulty(song);
    else
        PlaySong(song, kNextButton, mode == GAME_PLAY_MODE::NORMAL ? songPlayType : PlayTypeOf(kNextResult, mode),
                 mode);
    if (ThePreferences().Int("RESULT_UI_AFTER_ONBOARDING") == 0) AnalyticsHelper::LogSongNextOnboarding(*song);
}

Routine ResultSceneController::PlayBought(SongPtr song, std::string songPlayType) {
    co_await SongPurchase::UntilCoinsArrive();
    if (!IsSongStarting()) PlaySong(song, kNextButton, songPlayType, GAME_PLAY_MODE::NORMAL);
}

void ResultSceneController::UnlockAndPlay(const SongPtr& song) {
    SongVideoUnlock::Instance().Ask(
        {.song = song, .placement = kNextButton, .play = {this, &ResultSceneController::PlayChosen}});
}

void ResultSceneController::ChooseDifficulty(const SongPtr& song) {
    AnalyticsHelper::LogNormalAnalytic("multi_diff_song_result_click", "play_button", song->IdToString());
    SV_Root::Instance().Close();
    const auto logImpression = [song] {
        AnalyticsHelper::LogMultiDiffPopupImpression(*song, GlobalService::Instance().GetDetailSongLoc(1, ""));
    };
    SV_Root::Instance().LoadPopup(
        PopupID::ChooseDifficultyPopup,
        ChooseDifficultyPopupData{.CurrentSong = song,
                                  .Difficulties = song->GetAllDifficulties(),
                                  .OnShowCallback = logImpression,
                                  .OnDifficultySelectedCallback = {this, &ResultSceneController::PlayMultiDiffSong}});
}

void ResultSceneController::PlayMultiDiffSong(const SongPtr& song) {
    SV_Root::Instance().Close();
    if (SongCardUGUI::CheckSongUnlock(*song)) PlayChosen(song);
    else UnlockAndPlay(song);
}

void ResultSceneController::PlayChosen(const SongPtr& song) {
    const GAME_PLAY_MODE mode = suggestSong->GetFirstSongWithPlayMode().second;
    PlaySong(song, kNextButton, PlayTypeOf(kNextResult, mode), mode);
}

void ResultSceneController::PlaySong(const SongPtr& next, const std::string& from, const std::string& currentPlayType,
                                     GAME_PLAY_MODE mode) {
    if (std::exchange(isChangeScene_, true)) return;
    const auto before = [next, currentPlayType] {
        GlobalService& session = GlobalService::Instance();
        session.detailedSongLocation = session.GetDetailSongLoc(1, "");
        session.CurrentSongPlayType = currentPlayType;
        AnalyticsHelper::LogSongClick(*next, "normal");
    };
    StartPlay(next, {.mode = mode,
                     .from = from,
                     .playType = currentPlayType,
                     .transition = PlayTransition::Cover,
                     .before = before});
}

// --- the countdown. It stands still while something covers the screen.

Routine ResultSceneController::AutoStartNextSong(float time, float delay) {
    const auto isWatched = [this] {
        const auto* tours = TheWorld().FindAny<TutorialStepSystem>();
        return suggestSong->IsInit() && IsFreeOfPopups() && !AdHelper::IsShowing() && !(tours && tours->IsRunning());
    };
    const auto tell = [this, time](float remaining) {
        if (signalBus_) signalBus_->Fire(AutoPlayNextSongTimerSignal{std::max(remaining, 0.0f), time});
    };
    co_await Until(isWatched);
    co_await Seconds(delay);
    tell(time);
    for (float elapsed = 0; elapsed < time;) {
        co_await Until(isWatched);
        elapsed += TheClock().delta;
        tell(time - elapsed);
    }
    autoPlay_ = {};
    NextSong("next_result_auto");
}

void ResultSceneController::CancelAutoStart() {
    isAutoPlayCancelled_ = true;
    autoPlay_.End();
}

// --- the replay

bool ResultSceneController::DoesReplayNeedVideo() const {
    const SongPtr song = CurrentSong();
    return song && !HasQuickPlay() && !IsOfPack(song->Types_S()) && SongUtilities::IsOwnedByPlayer(*song) &&
           !SongCardUGUI::CheckSongUnlock(*song);
}

void ResultSceneController::RefreshReplayBtn() const {
    constexpr int kFree = 0, kWithVideo = 1, kQuickPlay = 5;
    retryBtn->SetStateWithoutTransition(HasQuickPlay() ? kQuickPlay : DoesReplayNeedVideo() ? kWithVideo : kFree);
    if (!GlobalService::Instance().cacheIsTutorialDone) retryBtn->Owner().SetActive(false);
}

void ResultSceneController::OnReplayButtonClick() { OnReplayClick(DoesReplayNeedVideo()); }

void ResultSceneController::OnReplayClick(bool withAds) {
    const SongPtr song = CurrentSong();
    if (isChangeScene_ || !song) return;
    CancelAutoStart();
    GlobalService& session = GlobalService::Instance();
    session.CurrentSongPlayType = PlayTypeOf("replay", session.playmode);
    SV_Root::Instance().CloseAllView(TypeView::OVERLAY);
    AnalyticsHelper::LogSongClick(*song, "normal");
    AnalyticsHelper::LogNormalAnalytic("multi_diff_song_result_click", "replay", song->IdToString());
    OnReplayingSong()();
    OnWeeklyChallengeReplay(withAds);
    if (signalBus_) signalBus_->Fire(SongResultReplaySignal());
}

void ResultSceneController::OnWeeklyChallengeReplay(bool withAds) {
    IDFAHelper::CheckAndShowPopupToPlay([&] { withAds ? ReplayWithVideoAds() : ReplayNormal(); }, "playclick");
}

void ResultSceneController::ReplayNormal() {
    if (std::exchange(isChangeScene_, true)) return;
    const GlobalService& session = GlobalService::Instance();
    StartPlay(CurrentSong(),
              {.mode = session.playmode, .theme = session.themePlayedLast, .transition = PlayTransition::Cover});
}

void ResultSceneController::ReplayWithVideoAds() const {
    AdHelper::WatchRewardAdsToPlayEndless(CurrentSong()->id, "ResultScene", "play_endless_result");
}

void ResultSceneController::OnOnUnlockSongWithVideo(const Message& message) {
    const SongPtr song = CurrentSong();
    const int* id = message.data.Find<int>();
    if (!song || !id || *id != song->id) return;
    PlayerDataService& player = PlayerDataService::Instance();
    if (const auto record = player.GetSongData(song.get()); record && !record->IsAdReward()) {
        record->isWatchRewarded = true;
        record->unlockMethod = UNLOCK_METHOD::REWARD_AD;
        player.ForceSave(true);
    }
    AdHelper::AfterAd({this, &ResultSceneController::ReplayNormal});
}

void ResultSceneController::ForceReplay() const {
    if (SocialPost::Instance().isProcessing) return;
    GlobalService::Instance().ResetDataForNewGame();
    SceneManager::SetSmoothChangeToMainGameRepLay();
}

}  // namespace game
