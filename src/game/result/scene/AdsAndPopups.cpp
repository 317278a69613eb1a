// What comes before the result card may play, in this order: the interstitial, the chest, the gift boxes that the
// song held, the rating prompt and the rank-up; and after it the offers that features have registered. The popups load
// once for a visit, whatever became of the ad.
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/time/UntilSteady.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ads/AdHelper.h"
#include "game/ads/AdsEvent.h"
#include "game/ads/progress/AdSongProgress.h"
#include "game/ads/progress/FSAdProgressionAdapter.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/meeting/AlbumAnnouncement.h"
#include "game/liveops/spin/entry/ISongSpinAutoOpenProvider.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/SongPurchase.h"
#include "game/player/inventory/Counter.h"
#include "game/result/AfterPlay.h"
#include "game/result/ResultSceneController.h"
#include "game/result/card/ResultCardData.h"
#include "game/result/list/ResultSuggestSong.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kPastFirstResult = "OFF_ADS_TUTORIAL";
constexpr int kChestPriority = 90, kRatingPriority = 50, kJukeboxPriority = -20;
constexpr float kListAnyway = 2, kStuck = 10;  // seconds

PerRun<int> interstitialsAtLastResult;

GameConfigFirebase& Remote() { return ConfigManager::Instance().GameConfigsFrb(); }
bool HasOldCommercialBreak() { return Remote().GetFSCommercialBreakType() == FSCommercialBreakType::OLD; }

bool CountsDownToNextSong() {
    const auto [isOn, tutorial] = Singleton::FeatureConfig().TutorialConfig.FetchConfigs();
    return isOn && tutorial.AutoPlayNextSong && !SongPurchase::IsFirstSold();
}

std::string DescribePopups(const SV_Root& views) {
    const SVManager& popups = *views.ManagerOf(TypeView::POPUP);
    std::vector<std::string> stack;
    for (const SVHistory& view : popups.svview_stack) stack.push_back(view.stateName);
    return Format("top: {0} - Queue count: {1} - Stack: {2}", views.top ? views.top->Owner().name : "",
                  popups.GetViewQueueCount(), Join(stack, ", "));
}

}  // namespace

// The installation's first result has no popups but that of the gift boxes, unless an ad leads to them.
void ResultSceneController::ProgressAdsShow() {
    const bool canShowAds = FSAdProgressionAdapter::CanShowAd() && !TheCounter().user_not_play_endless;
    if (!canShowAds) RunTaskLowPriority();
    isFirst_ = ThePreferences().Int(kPastFirstResult, -1) == -1;
    if (!isFirst_) return canShowAds ? ShowFullScreenAds() : LoadResultPopup();
    if (!AdHelper::IsActiveABShowFullAdsUniqueSong()) {
        ThePreferences().SetInt(kPastFirstResult, 1);
        ThePreferences().Save();
        if (canShowAds) return ShowFullScreenAds();
    }
    SV_Root::Instance().EnqueuePopupFlow(GiftBoxesOfPlay());
}

void ResultSceneController::ShowFullScreenAds() {
    if (!HasOldCommercialBreak()) return LoadResultPopup();
    isAdUnderWay_ = true;
    AdHelper::StartCoroutine_ShowFullAds(
        GlobalService::Instance().IsChallengeMode() ? "result_challenge" : "result_normal",
        {this, &ResultSceneController::LoadResultPopup});
}

void ResultSceneController::LoadResultPopup() {
    const bool followsAd = std::exchange(isAdUnderWay_, false);
    if (std::exchange(arePopupsLoaded_, true) || isChangeScene_) return;
    if (isTutorialUI_) suggestSong->StartInit();
    SV_Root& views = SV_Root::Instance();

    // Each opening of the chest counts one ad: this screen's, or the one for declining another round.
    const int closed = AdHelper::Instance().interstitialsClosed;
    const bool sawAd = std::exchange(*interstitialsAtLastResult, closed) != closed;
    const bool opensChest = sawAd && !isTutorialUI_ && AdSongProgress::IsClaimable() && !views.IsBlockingPopup();
    if (followsAd && !opensChest) RunTaskLowPriority();  // otherwise the chest announces its end by DoneRewardInterAds
    if (views.IsBlockingPopup()) return;

    std::vector<PopupRequest> popups;
    if (opensChest) popups.push_back({PopupID::FSProgressionPopup, Ref<ResultSceneController>(this), kChestPriority});
    std::ranges::move(GiftBoxesOfPlay(), std::back_inserter(popups));
    const std::size_t won = popups.size();
    const auto* album = resolver_->TryResolve<IArtistCollectionManager>();
    // The album is announced after the card has played.
    const bool announcesAlbum = !isFirst_ && album && IsAlbumAnnouncementDue(*album);
    if (!announcesAlbum && CheckShowRatePopup()) popups.push_back({PopupID::RateMessagePopup, {}, kRatingPriority});
    auto* jukebox = resolver_->TryResolve<ISongSpinAutoOpenProvider>();
    if (!announcesAlbum && jukebox && jukebox->CanAutoOpenPopup())
        popups.push_back(jukebox->CreatePopupRequest(kJukeboxPriority));
    // All that was won is shown now. Of the other popups one is enough: the rest is still due after the next song.
    if (popups.size() > won + 1) popups.resize(won + 1);
    hasShownPopup_ = announcesAlbum || !popups.empty();
    views.EnqueuePopupFlow(std::move(popups));

    StartStep(TimeOutLoadResultPopup());
    StartStep(TimeOutStuckLoadingResult());
    StartStep(RankUpThenOffers(announcesAlbum));
}

// The rank-up popup first fetches a board, so the card waits a moment for it. Offers wait until everything that was won
// has been counted, also the new level.
Routine ResultSceneController::RankUpThenOffers(bool announcesAlbum) {
    constexpr double kBoardComes = 0.5;  // seconds
    isRankUpAwaited_ = CheckForRankUp(announcesAlbum);
    if (isRankUpAwaited_) co_await RealSeconds(kBoardComes);
    isRankUpAwaited_ = false;
    co_await OfferWhatWaits([this] {
        hasShownPopup_ |= IsPopupShown();
        return isCardTold_ && !isChangeScene_;
    });
}

bool ResultSceneController::CheckShowRatePopup() {
    const int first = Remote().rating_pop_up.first_show;
    const std::string rating = ThePreferences().Text("rating");
    if (rating.empty()) return GlobalService::CountSongStart() >= first;
    return rating == "DISLIKE" && GlobalService::CountSongStart() >= ThePreferences().Int("NUMSONGSLATER", first);
}

// --- the card

bool ResultSceneController::CanActiveResultCard() const {
    return isProcess_ && !isAdUnderWay_ && !isRankUpAwaited_ && IsFreeOfPopups() && !SV_Root::Instance().HaveOverlay();
}

// Waits for a calm screen however long that takes, so that a popup that was refused, or went without a word, cannot
// leave the card unplayed. The short pause bridges the frames between one popup and the next.
Routine ResultSceneController::ActiveResultCardIfCan() {
    constexpr double kCalm = 0.25;  // seconds
    co_await UntilSteady(kCalm, [this] { return CanActiveResultCard(); });
    if (isChangeScene_) co_return;
    if (card_) card_->PlayCardAnimation();
    else EndNews();
    if (isTutorialUI_ && !isAutoPlayCancelled_ && CountsDownToNextSong()) {
        const TutorialConfig& tutorial = Singleton::FeatureConfig().TutorialConfig.Config();
        autoPlay_ = StartStep(AutoStartNextSong(tutorial.AutoPlayNextSongTimer, tutorial.AutoPlayNextSongDelay));
    }
    suggestSong->StartInit();
}

Routine ResultSceneController::TimeOutLoadResultPopup() {
    for (float left = kListAnyway; left > 0; left -= TheClock().delta) {
        if (SV_Root::Instance().top) co_return;
        co_await NextFrame();
    }
    suggestSong->StartInit();
}

Routine ResultSceneController::TimeOutStuckLoadingResult() {
    for (float left = kStuck; left > 0; left -= TheClock().delta) {
        if (suggestSong->IsInit() || IsFreeOfPopups()) co_return;
        co_await NextFrame();
    }
    AnalyticsHelper::LogLoadingSongResultTimeOut(GlobalService::Instance().CurrentSongPlay().get(),
                                                 DescribePopups(SV_Root::Instance()), "timeout");
}

// --- what can wait

void ResultSceneController::RunTaskLowPriority() {
    constexpr int kNewcomerSongs = 2;
    if (PlayerDataService::Instance().GetPlayerData().PlayerSongCount() <= kNewcomerSongs) StartStep(ShowTutorial());
    AudioEffectManager::Instance().PlayBGwithCache(nullptr, 1);
}

// A newcomer's taps wait until there is something to choose from.
Routine ResultSceneController::ShowTutorial() {
    if (!contentCanvas || !ABTestManager::IsOnboardingEnabled() || std::exchange(onboardingPlaying_, true)) co_return;
    contentCanvas->blocksTouches = false;
    co_await Seconds(0.5);
    co_await Until([this] { return suggestSong->IsInit() || suggestSong->GetFirstSongSuggestion(); });
    contentCanvas->blocksTouches = true;
}

void ResultSceneController::HandleEventAds(const AdsEvent& event) {
    if (event.type == AdsEventType::INTER_SHOW_SUCCESS) {
        SceneManager::SetLoadingVisible(false);
    } else if (event.type == AdsEventType::INTER_CLOSE) {
        if (AbtestController::Instance().GetOptionAb("AB_REPLACE_BG_MUSIC") >= 0)
            AudioEffectManager::Instance().ResetBGMusic();
    } else if (event.type == AdsEventType::REWARD_ADS_CLOSE) {
        const auto& [id, contentId] = AdHelper::songIdToUnlock();
        if (GlobalService::Instance().IsSongOfTheDay(contentId, id)) RunTaskLowPriority();
    }
}

}  // namespace game
