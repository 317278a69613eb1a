#include "engine/files/Preferences.h"
#include "engine/time/UntilSteady.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/ads/progress/FSAdProgressionAdapter.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/sequences/LoadingProcess.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/meeting/AlbumAnnouncement.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/liveops/spin/entry/ISongSpinAutoOpenProvider.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/AfterPlay.h"
#include "game/result/PlaySettlement.h"
#include "game/result/ResultNews.h"
#include "game/result/card/ResultCardData.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/songlists/SongListSignals.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

using namespace engine;

// Leads the result card at the top of the home list: it settles the play, runs the ad that follows a song, plays the
// card and asks for a rating. It hides itself while there is no new result to show.
class SongResultController : public Component, public Injected<SongResultController> {
public:
    float _previewBGMVolume = 0.25f;

    void Construct(Container& resolver, SignalBus& signalBus, ISongResultCardAdapter* card) {
        resolver_ = &resolver;
        signalBus_ = &signalBus;
        card_ = card;
        if (card) card->OnCardAnimationComplete = {this, &SongResultController::OnCardAnimationComplete};
        subscriptions_.Add(signalBus.Subscribe<SongResultReplaySignal>({this, &SongResultController::ReplaySong}));
    }
    DESCRIBED(SongResultController, _previewBGMVolume)

protected:
    // Only in the first frame: the level badge and the coin counter must already be listening.
    void OnFirstFrame() override {
        if (!HasResultForHome()) return Owner().SetActive(false);
        Process();
        PlaySongPreviewManager::Instance().PlayUnasked(GlobalService::Instance().CurrentSongPlay(),
                                                       PlaySongPreviewManager::WhileActive(*this));
        PlaySongPreviewManager::Instance().SetPreviewVolume(_previewBGMVolume);
        if (auto* ads = resolver_->TryResolve<IInterstitialRewardAdapter>())
            ads->ShowInterstitialAdWithReward({this, &SongResultController::OnFsAdFlowComplete});
        else OnFsAdFlowComplete();
        resolver_->Resolve<LoadingProcessBuilder>()
            .AddProcess(std::make_shared<FetchSongListOTAProcess>())
            .BuildSequence(10)
            ->StartProcess();
    }
    void OnDestroyed() override {
        subscriptions_.Dispose();
        RuntimeData::Instance().OpenResultScreenProgress.StopAllUIProgress();
    }

private:
    void Process() {
        GlobalService& session = GlobalService::Instance();
        ClosePlay();
        session.cacheIsTutorialDone = PlayerDataService::Instance().IsTutorialDone();
        const PlaySettlement play = SettlePlay(resolver_);
        const InterstitialBreakHandler& adBreak = InterstitialBreakHandler::Instance();
        if (adBreak.option >= 0 && adBreak.isShow) return;

        session.SetCurrentSessionSongPlay(nullptr);
        signalBus_->Fire(QuickPlayButtonVisualsChangeSignal{true});
        if (!card_) return;
        ResultNews::Add(*this);
        card_->SetupCardData(SongResultCardData::OfPlay(play));
        StartStep(AnimDelay());
        StartStep(OfferWhatWaits([this] { return IsOfferDue(); }));
    }

    // The pause lets the cover lift, and leaves no gap between an ad and its popup.
    Routine AnimDelay() {
        constexpr float kCalm = 0.4f;  // seconds
        co_await UntilSteady(kCalm, [this] {
            return Active() && isFsAdFlowDone_ && IsFreeOfPopups() && !SV_Root::Instance().HaveOverlay();
        });
        card_->PlayCardAnimation();
    }

    void OnFsAdFlowComplete() {
        isFsAdFlowDone_ = true;
        SV_Root::Instance().EnqueuePopupFlow(GiftBoxesOfPlay());
    }

    void OnCardAnimationComplete() {
        const auto* album = resolver_->TryResolve<IArtistCollectionManager>();
        const bool announcesAlbum = album && IsAlbumAnnouncementDue(*album);
        if (!announcesAlbum) {  // the album's announcement opens by itself, and one popup is enough
            CheckShowRatePopup();
            OpenJukebox();
        }
        CheckForRankUp(announcesAlbum);
        isCardTold_ = true;
        StartStep(EndNews());
        signalBus_->Fire(SongResultCardOnAnimationComplete());
    }

    Routine EndNews() {
        constexpr double kFlight = 2;  // seconds, in which coins and experience reach their counters
        co_await Seconds(kFlight);
        ResultNews::Remove(*this);
    }

    // One popup after the card is enough, be it from home's own queue: the offer then comes with the next result.
    bool IsOfferDue() {
        hasShownPopup_ |= isCardTold_ && (IsPopupShown() || IngamePopupSystem::Instance().IsShowing);
        return isCardTold_ && !hasShownPopup_ && QuietScreen::IsSongList() &&
               !RuntimeData::Instance().OpenHomeScreenProgress.IsProgressing();
    }

    void OpenJukebox() const {
        constexpr int kAfterAllElse = -20;  // priority
        if (!isFsAdFlowDone_ || SV_Root::Instance().IsBlockingPopup()) return;
        auto* jukebox = resolver_->TryResolve<ISongSpinAutoOpenProvider>();
        if (jukebox && jukebox->CanAutoOpenPopup()) jukebox->OpenPopup(kAfterAllElse);
    }

    static void CheckShowRatePopup() {
        constexpr int kAskedBefore = -10;  // priority
        if (SceneManager::Instance().BeforeScene != Scenes::GamePlay) return;
        const auto& rules = ConfigManager::Instance().GameConfigsFrb().rating_pop_up;
        const std::string rating = ThePreferences().Text("rating");
        const int songs = GlobalService::CountSongStart();
        if (rating.empty() && songs >= rules.first_show) {
            SV_Root::Instance().LoadPopup(PopupID::RateMessagePopup);
        } else if ((rating == "DISLIKE" || rating == "LATER") &&
                   songs >= ThePreferences().Int("NUMSONGSLATER", rules.re_open_after)) {
            SV_Root::Instance().LoadPopup(PopupID::RateMessagePopup, {}, true, kAskedBefore);
        }
    }

    void ReplaySong(const SongResultReplaySignal&) {
        if (std::exchange(isReplaying_, true)) return;
        GlobalService& session = GlobalService::Instance();
        const SongPtr song = session.CurrentSongPlay();
        const auto before = [song, &session] {
            session.CurrentSongPlayType = PlayTypeOf("replay", session.playmode);
            SV_Root::Instance().CloseAllView(TypeView::OVERLAY);
            AnalyticsHelper::LogSongClick(*song, "normal");
        };
        StartPlay(song, {.mode = session.playmode,
                         .theme = session.themePlayedLast,
                         .transition = PlayTransition::Cover,
                         .before = before});
    }

    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    ISongResultCardAdapter* card_ = nullptr;
    SubscriptionBag subscriptions_;
    bool isFsAdFlowDone_ = false, isReplaying_ = false;
    bool isCardTold_ = false, hasShownPopup_ = false;
};

}  // namespace game
