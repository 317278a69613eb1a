/*
 * Takes the player from a finished song to the next choice. OnCreated picks the layout and
 * subscribes to messages, the first OnShow settles the play and fills the card, and the end of the
 * card's animation releases the news and starts the list of songs. A restart sets isPassThrough_:
 * OnCreated, OnShow and OnDestroyed then return early, and OnFirstFrame goes straight to
 * ForceReplay. Leaving is guarded by isChangeScene_, which both Menu and the scene message set.
 */
#include "game/result/ResultSceneController.h"

#include "engine/files/Preferences.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/charts/imported/LocalSong.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/home/MergeSceneUISmoothLoading.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/tabs/ContentSceneController.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/SongPurchase.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/result/AfterPlay.h"
#include "game/result/PlaySettlement.h"
#include "game/result/ResultNews.h"
#include "game/result/card/NewResultScreenController.h"
#include "game/result/card/ResultCardData.h"
#include "game/result/extras/LevelUpVFXPopup.h"
#include "game/result/list/ResultSuggestSong.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/share/SocialPost.h"
#include "game/songs/SongTitle.h"
#include "game/songs/loading/SongManager.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

// Kept outside the controller so that the static accessors work without a result screen;
// Instance() is then null.
struct Shared {
    Ref<ResultSceneController> instance;
    Event<> onReplayingSong;
    std::set<std::string> popupShowed;
};
PerRun<Shared> shared;

// The numbers are passed as state indices to _contentRootVS, so they must keep to the order of its
// states.
enum class Layout : int { Normal = 0, Tutorial = 1, TutorialWithCoins = 2 };

// Marks the first play that was long enough for analytics to judge.
void NoteLongEnoughPlay() {
    const Counter& play = TheCounter();
    // The stored text is itself the mark: once it is not empty, later plays return here and the
    // counts are no longer looked at.
    if (!ThePreferences().Text("BADPERCENT").empty()) return;
    // Misses in `bad` count as much as hits. If the configured limit were 50, 30 + 10 + 9 notes
    // would return here and one more note would set the mark.
    if (play.perfect + play.good + play.bad < ConfigManager::Instance().GameConfigsFrb().numNotesStartAnalytic) return;
    ThePreferences().SetText("BADPERCENT", "NOTED");
    ThePreferences().Save();
}

// The player's first two songs go with the profile.
void RememberFirstSong(const SongPtr& song) {
    auto& first = PlayerDataService::Instance().GetPlayerData().SyncLocalData().songFirstPlayed;
    // Sizes 0 and 1 still accept a song, so the list stops growing at two. Nothing compares the
    // entries: the same song played twice takes both places.
    if (song && first.size() <= 1) first.push_back(song->zrmID);
}

}  // namespace

ResultSceneController* ResultSceneController::Instance() { return shared->instance.Get(); }
Event<>& ResultSceneController::OnReplayingSong() { return shared->onReplayingSong; }
std::set<std::string>& ResultSceneController::PopupShowed() { return shared->popupShowed; }

void ResultSceneController::CheckAndSentEvent(const std::string& id) {
    if (PopupShowed().contains(id)) AnalyticsHelper::LogNormalAnalytic("promotion_system_success", "item", id);
}

// Keeps plain pointers and owns none of them. The signal bus, the card and the song list may be
// null and are tested before use.
void ResultSceneController::Construct(Container& resolver, SignalBus* signalBus, ISongResultCardAdapter* card,
                                      IResultSongListController* songList) {
    resolver_ = &resolver;
    signalBus_ = signalBus;
    card_ = card;
    songList_ = songList;
}

// --- its life

void ResultSceneController::OnCreated() {
    GlobalService& session = GlobalService::Instance();
    isPassThrough_ = session.isRestartSession;
    if (isPassThrough_) return;
    // Set after the return above, so the screen of a restart never becomes the instance and
    // subscribes to nothing.
    shared->instance = this;
    // Cached before the play is settled. The card later reads this value, not the current one, to
    // decide whether experience is shown.
    session.cacheIsTutorialDone = PlayerDataService::Instance().IsTutorialDone();
    isTutorialUI_ = !session.cacheIsTutorialDone && Singleton::FeatureConfig().FreeSongTutorial.IsEnabled();
    SetUpLayout();
    Subscribe();
    if (session.cacheIsTutorialDone) return;
    // Reached only before the tutorial is done. While the game waits for the song list over the
    // air, the main list is not loaded here, but the album is.
    if (!Singleton::FeatureConfig().WaitForSongListOTA.IsEnabled()) SongManager::LoadMainSongList();
    SongManager::LoadAlbum();
}

void ResultSceneController::SetUpLayout() {
    const bool hidesHome = ContentSceneController::IsHomeHidden();
    // A first purchase matters only inside the tutorial; a normal result ignores IsFirstSold.
    const Layout layout = !isTutorialUI_                ? Layout::Normal
                          : SongPurchase::IsFirstSold() ? Layout::TutorialWithCoins
                                                        : Layout::Tutorial;
    _contentRootVS->SetStateWithoutTransition(static_cast<int>(layout));
    SetNextButtonVisualState(NextButtonVS::NormalNext);
    homeBtn->SetActive(!isTutorialUI_ && !hidesHome);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    rankingBtn->SetActive(song && !LocalSong::IsImported(song->id));  // nobody else plays the player's own recordings
    retryBtn->Owner().SetActive(!isTutorialUI_);
}

void ResultSceneController::Subscribe() {
    using Self = ResultSceneController;
    using enum MessageBusType;
    const auto on = [this](MessageBusType type, auto handler) { messages_.Add(type, {*this, handler}); };
    on(ResultSongSuggestion, [this](const Message& message) {
        // A message that carries no state leaves the button as it is.
        if (const auto* state = message.data.Find<NextButtonVS>()) SetNextButtonVisualState(*state);
    });
    on(SharedForAnalytic, [](const Message&) { AnalyticsHelper::LogNormalAnalytic("ResultScoreShare_shared"); });
    on(OnMergeSceneShowLoading, [this](const Message&) { songLoading->Activate(); });
    on(DoneRewardInterAds, [this](const Message&) { RunTaskLowPriority(); });
    on(ISAdHasReward, [this](const Message&) { RefreshReplayBtn(); });
    on(OnChangeScene, [this](const Message& message) {
        // The message also tells that this scene was opened.
        isChangeScene_ |= message.data.Or(Scenes::ResultUI) != Scenes::ResultUI;
    });
    on(UserLevelChanged, [](const Message& message) {
        if (const auto* change = message.data.Find<LevelUpVFXData>()) LevelUpVFXPopup::CacheLevelUpData(*change);
    });
    on(DraggingSuggestScroll, [this](const Message& message) {
        // With a header 400 high, a drag of 100 gives 0.25: the header fades to 0.75 while the
        // roof comes in at 0.25. From 400 on they stay at 0 and 1. The lower bound of 1 prevents a
        // division by zero before the header has a size.
        const float part = message.data.Or(0.0f) / std::max(suggestSong->HeaderSizeY, 1.0f);
        if (headerCanvas) headerCanvas->alpha = std::clamp(1 - part, 0.0f, 1.0f);
        if (roofCanvas) roofCanvas->alpha = std::clamp(part, 0.0f, 1.0f);
    });
    messages_.Add(FinishGetInfoFacebook, {this, &Self::LoginCompleted});
    messages_.Add(WatchRewardAdsToPlayEndless, {this, &Self::OnOnUnlockSongWithVideo});
    messages_.Add(UnlockSongPackReward, {this, &Self::OnClaimSongPackReward});
    messages_.Add(UnlockSongWithVideo, {this, &Self::UnlockSOTDByAd});
    AdHelper::eventHook() += {this, &Self::HandleEventAds};
    // Both kinds of card lead to the same handler, so the rest of the screen need not know which
    // one is in use.
    _resultSongCardController->OnAnimationCompelete += {this, &Self::OnNewResultAnimationComplete};
    if (card_) card_->OnCardAnimationComplete = {this, &Self::OnNewResultAnimationComplete};
}

void ResultSceneController::OnShow() {
    if (isPassThrough_) return;
    // The screen can be shown more than once, but the play must be settled a single time; the
    // exchange sets the flag before the work begins. The lines below run on each showing.
    if (!std::exchange(isProcess_, true)) ProcessResult();
    RefreshReplayBtn();
    GlobalService::Instance().SetCurrentSessionSongPlay(nullptr);
    CurrentDiscoveryModel().reset();
}

// The order matters: the play is closed, then settled, and the card gets its data before
// ActiveResultCardIfCan is started. Starting that step earlier could play a card that is still
// empty.
void ResultSceneController::ProcessResult() {
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::result;
    GameConst::OfRun().isPlayAuto = false;
    expUping = false;
    NoteLongEnoughPlay();
    RememberFirstSong(GlobalService::Instance().CurrentSongPlay());
    ClosePlay();

    const PlaySettlement play = SettlePlay(resolver_);
    // Kept because Share can be tapped long after the settlement has gone out of scope.
    score_ = play.context.Score;
    ResultNews::Add(*this);
    if (card_) card_->SetupCardData(SongResultCardData::OfPlay(play));
    _resultSongCardController->SetIsNewHighScore(play.data.IsNewHigh);
    if (play.data.IsNewHigh) MessageBus::Announce({MessageBusType::UserDataChanged, {}});
    CheckSOTD();
    ProgressAdsShow();
    StartStep(ActiveResultCardIfCan());
}

void ResultSceneController::OnFirstFrame() {
    constexpr float kUncover = 0.2f;  // seconds
    SSController::OnFirstFrame();
    MessageBus::Announce({MessageBusType::LoadToResult, {}});
    if (!isPassThrough_) return SmoothSwichScene::Instance().Show(false, kUncover);
    // Set before ForceReplay so that the new play already finds its type.
    GlobalService::Instance().CurrentSongPlayType = "restart";
    ForceReplay();
}

void ResultSceneController::OnHide() {
    CancelAutoStart();
    ThePreferences().SetInt("RESULT_UI_AFTER_ONBOARDING", 1);
}

void ResultSceneController::OnDestroyed() {
    if (isPassThrough_) return;
    // The highlight is a flag on the song item, not on this screen, so it is taken back here
    // before the screen goes.
    if (suggestSong && suggestSong->GetFirstSongSuggestion()) suggestSong->GetFirstSongSuggestion()->highlight = false;
    RuntimeData::Instance().OpenResultScreenProgress.StopAllUIProgress();
}

void ResultSceneController::OnNewResultAnimationComplete() {
    // The news is removed before the list moves and before listeners hear the signal, so they
    // already find the card's part finished.
    EndNews();
    if (songList_) songList_->PlaySongListAnimation();
    if (signalBus_) signalBus_->Fire(SongResultCardOnAnimationComplete());
}

// Counterpart of ResultNews::Add in ProcessResult.
void ResultSceneController::EndNews() {
    isCardTold_ = true;
    ResultNews::Remove(*this);
}

// --- home, sharing and rankings

void ResultSceneController::OnKeyBack() {
    // An open view takes the key first. Otherwise it leads home, unless the scene stack is busy or
    // a loading shield is up.
    if (const auto& view = SV_Root::Instance().currentScreenView) return view->OnKeyBack();
    if (!SSSceneManager::Instance()->M_IsBusy() && !SceneManager::GetIsLoadingShield()) Menu();
}

void ResultSceneController::Menu() {
    if (isChangeScene_) return;
    // Comes before the sharing test: a tap on home during sharing does not leave, but it still
    // stops the automatic start of the next song.
    CancelAutoStart();
    if (SocialPost::Instance().isProcessing) return;
    // Set before the cover is shown, so that a second tap during the transition returns at the
    // top.
    isChangeScene_ = true;
    SV_Root::Instance().CloseAllView(TypeView::OVERLAY);
    SmoothSwichScene::Instance().ShowFunc({*this, [this] {
                                               LazyConfigLoader& sheets = LazyConfigLoader::Instance();
                                               if (!sheets.IsUsingLazyConfigLoader) return BackToMainMenu();
                                               // Subscribed before loading starts, so that a loader
                                               // that finishes at once is not missed. Home opens
                                               // only when this event comes.
                                               sheets.NextLazyParseConfig +=
                                                   {this, &ResultSceneController::BackToMainMenu};
                                               sheets.StartLazyLoading();
                                           }});
}

void ResultSceneController::BackToMainMenu() {
    if (reddotMission) {
        AnalyticsHelper::LogEventWithAccummulatedUpdate("home_first_click",
                                                        {{"song_result_no", GlobalService::GetSongStartTotal(false)}});
    }
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

void ResultSceneController::Share() {
    CancelAutoStart();
    if (const SongPtr song = GlobalService::Instance().CurrentSongPlay())
        SocialPost::Instance().ShareScore(TitleOf(*song), score_);
}

void ResultSceneController::ShowLeaderBoard() const {
    if (expUping) return;
    AnalyticsHelper::LogOpenLeaderBoardClick("result");
    SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup, GlobalService::Instance().CurrentSongPlay());
}

void ResultSceneController::ShowVideoReward() const {
    if (!expUping) AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "ResultScene", "diamond_result");
}

void ResultSceneController::LoginCompleted(const Message&) const {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (!song) return;
    int best = 0;
    if (const auto record = PlayerDataService::Instance().GetSongData(song.get())) {
        // Records without a multiplied score take over the plain one: score 1200 with scoreMult 0
        // becomes 1200 in both. Without a record, 0 is passed on as the best.
        if (record->scoreMult == 0) record->scoreMult = record->score;
        best = MultiplierSystem::Instance().IsUsingMultiplier() ? record->scoreMult : record->score;
    }
    LevelRankingService::Instance().FetchGlobalLeaderboard(song->id, song->zrmID, best);
}

}  // namespace game
