#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/player/GamePlayMode.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class IResultSongListController;
class ISongResultCardAdapter;
class MergeSceneUISmoothLoading;
class NewResultScreenController;
class ResultSuggestSong;
class SignalBus;
class VisualState;
struct AdsEvent;
struct ConfigSongDataItem;
enum class NextButtonVS : int;

// The screen that follows a song. It settles the play, shows the ad and the popups that are due, then lets the card
// play and suggests what to play next. A restart only passes through. Its parts are in the folder scene/.
class ResultSceneController : public SSController, public Injected<ResultSceneController> {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;

    static ResultSceneController* Instance();  // null while there is no result
    static engine::Event<>& OnReplayingSong();

    // --- from data
    engine::Ref<engine::Entity> TopContentRoot, SongResultCardContentRoot;  // for what events add to the screen
    engine::Ref<VisualState> _contentRootVS;  // normal, tutorial, tutorial with a first purchase
    engine::Ref<NewResultScreenController> _resultSongCardController;
    engine::Ref<ResultSuggestSong> suggestSong;
    engine::Ref<VisualState> _nextBtnVS;  // by NextButtonVS
    engine::Ref<VisualState> retryBtn;    // 0 free, 1 with a video, 5 beside quick play
    engine::Ref<engine::Entity> homeBtn, rankingBtn, sotdBanner;
    engine::Ref<engine::CanvasGroup> headerCanvas;  // fades while a long list is dragged up
    // Fades in then, so that the songs do not show through the top bar.
    engine::Ref<engine::CanvasGroup> roofCanvas;
    engine::Ref<engine::CanvasGroup> contentCanvas;      // takes no touches during the onboarding
    engine::Ref<MergeSceneUISmoothLoading> songLoading;  // covers the screen from the start of the next song
    bool reddotMission = false;

    bool expUping = false;  // while set, ranking and video ignore taps

    void Construct(Container& resolver, SignalBus* signalBus, ISongResultCardAdapter* card,
                   IResultSongListController* songList);
    void OnShow() override;
    void OnHide() override;
    void OnKeyBack() override;

    // --- buttons
    void Menu();
    void BackToMainMenu();
    void Share();
    void ShowLeaderBoard() const;
    void ShowVideoReward() const;
    void NextSong(std::string songPlayType);
    void OnReplayClick(bool withAds);
    void OnReplayButtonClick();  // shows a video first when the button has its mark
    void OnWeeklyChallengeReplay(bool withAds);
    void ReplayNormal();
    void ReplayWithVideoAds() const;
    void ForceReplay() const;
    void ButtonSOTD_OnClick();

    // --- for popups
    void HideAdIconInNext(const SongPtr& unlockedSong);
    // `id` is a promotion popup's; logs only if this screen has shown it.
    static void CheckAndSentEvent(const std::string& id);
    static std::set<std::string>& PopupShowed();
    bool HasShownPopup() const { return hasShownPopup_; }  // the popup of a new level does not count
    bool IsFirst() const { return isFirst_; }              // the installation's first result

    DESCRIBED(ResultSceneController, TopContentRoot, SongResultCardContentRoot, _contentRootVS,
              _resultSongCardController, suggestSong, _nextBtnVS, retryBtn, homeBtn, rankingBtn, sotdBanner,
              headerCanvas, roofCanvas, contentCanvas, songLoading, reddotMission, Menu, Share, ShowLeaderBoard,
              ShowVideoReward, NextSong, OnReplayClick, OnReplayButtonClick, OnWeeklyChallengeReplay, ReplayNormal,
              ReplayWithVideoAds, ForceReplay, ButtonSOTD_OnClick)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void SetUpLayout();
    void Subscribe();
    void ProcessResult();
    void LoginCompleted(const Message&) const;
    void OnNewResultAnimationComplete();
    void EndNews();  // the card has told its part

    // --- next song and replay: scene/NextSong.cpp
    void SetNextButtonVisualState(NextButtonVS state);
    void OnClaimSongPackReward(const Message&);
    void PlaySong(const SongPtr& next, const std::string& from, const std::string& currentPlayType,
                  GAME_PLAY_MODE mode);
    void ChooseDifficulty(const SongPtr& song);
    void PlayMultiDiffSong(const SongPtr& song);
    engine::Routine PlayBought(SongPtr song, std::string songPlayType);
    void UnlockAndPlay(const SongPtr& song);
    void PlayChosen(const SongPtr& song);  // in the mode that the list of songs asks for
    engine::Routine AutoStartNextSong(float time, float delay);
    void CancelAutoStart();
    bool DoesReplayNeedVideo() const;
    void RefreshReplayBtn() const;
    void OnOnUnlockSongWithVideo(const Message& message);

    // --- ads, popups and the card: scene/AdsAndPopups.cpp
    void ProgressAdsShow();
    void ShowFullScreenAds();
    void LoadResultPopup();
    engine::Routine RankUpThenOffers(bool announcesAlbum);
    static bool CheckShowRatePopup();
    bool CanActiveResultCard() const;
    engine::Routine ActiveResultCardIfCan();
    engine::Routine TimeOutLoadResultPopup();
    engine::Routine TimeOutStuckLoadingResult();
    void RunTaskLowPriority();
    engine::Routine ShowTutorial();
    void HandleEventAds(const AdsEvent& event);

    // --- the offer to keep the song of the day: scene/SongOfTheDayOffer.cpp
    void CheckSOTD();
    void UnlockSOTDByAd(const Message&);

    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    ISongResultCardAdapter* card_ = nullptr;
    IResultSongListController* songList_ = nullptr;
    MessageSubscriptions messages_;
    engine::Started autoPlay_;
    SongPtr sotdDataItem_;
    NextButtonVS nextState_{};
    int score_ = 0;
    bool isPassThrough_ = false, isTutorialUI_ = false, isProcess_ = false;
    bool isChangeScene_ = false;  // from here on the buttons ignore taps
    bool isAdUnderWay_ = false, arePopupsLoaded_ = false, onboardingPlaying_ = false;
    bool isAutoPlayCancelled_ = false, isRankUpAwaited_ = false, isCardTold_ = false;
    bool hasShownPopup_ = false, isFirst_ = false;
};

}  // namespace game
