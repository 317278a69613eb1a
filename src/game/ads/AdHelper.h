#pragma once
#include "engine/time/Task.h"
#include "game/ads/AdsEvent.h"
#include "game/ads/TypeReward.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct ConfigSongDataItem;
struct Message;

enum class RewardVideoResult : int {
    FINISH_REWARD_ADS = 1,
    JUST_CLOSE = 2,
    BEGIN_SHOW = 3,
    CANCEL = 4,
    FAILED = -101,
    TIME_OUT = -102,
    ERROR = -103,
};

// The advertising facade: every screen asks here for rewarded videos and interstitials. Each request is answered
// exactly once, whatever the ad networks do.
class AdHelper : public MonoSingleton<AdHelper> {
public:
    using Action = engine::Delegate<void()>;
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    static constexpr const char* SOTDBannerPlacement = "sotd_banner";

    static engine::Event<const AdsEvent&>& eventHook();  // the events of AdsV2
    static bool IsShowing();                             // an ad covers the screen
    static engine::Task<> AfterAd(Action action);        // calls it in a later frame, when no ad covers the screen

    // --- rewarded videos. The message bus tells how one ends:
    //
    //     watched        the message of its reward (see AdRewards.cpp), VideoAdsRewarded, RewardClose
    //     closed early   RewardClose
    //     there is none  ShowRewardFail; the player has been told so
    //
    // A request while another is under way starts nothing, but takes that one's place.
    static void ShowRewardedVideoAds(TypeReward type, const std::string& fromScene, const std::string& placementId,
                                     const SongPtr& song = nullptr, bool selectTheme = false);
    static void UnlockSongsWithVideo(const SongPtr& song, const std::string& fromScene, const std::string& placementId);
    static void UnlockSongsWithVideo(int id, const std::string& fromScene);
    static void UnlockSpecialSongsWithVideo(int id, const std::string& fromScene, const std::string& placementId);
    static void TrialSongWithVideo(const std::string& songId, const std::string& fromScene);
    static void WatchRewardAdsToPlayEndless(int id, const std::string& fromScene, const std::string& placementId);
    static void WatchRewardAdsToPlayWeeklyChallenge(int id, const std::string& fromScene,
                                                    const std::string& placementId);
    static void UnlockSongPackRewardVideo(const std::vector<SongPtr>& songs, const std::string& fromScene,
                                          const std::string& placementId);
    static void WatchRWToX2GiftBox(const std::string& fromScene, const std::string& placementId);
    static void WatchAdsSelectionThemeV2(const std::string& themeName, const std::string& fromScene,
                                         const std::string& placementId);
    // The last song for which a video was asked: its id and its content id.
    static std::pair<int, std::string>& songIdToUnlock();
    static int DiamondVideosLeft();  // for today; the largest int when there is no limit
    static int DiamondsForVideo();
    static bool IsWaitingForVideo();  // a video was asked for; it has not begun, and was not given up

    // --- interstitials
    // `completeCallBack` runs when the ad is over; within this call when pacing allows none, or none is loaded.
    // `showPromotion` is for an ad that fails to show.
    static engine::Task<> ShowFullAds(Action showPromotion, std::string location, Action completeCallBack = {});
    static void StartCoroutine_ShowFullAds(const std::string& location, Action onClose = {});
    // Shows an interstitial without the break popup. Either the event INTER_CLOSE comes, or `showPromotion` is called
    // because no ad was shown.
    static engine::Task<> ShowFSAdsForReward(Action showPromotion, std::string location);
    static bool IsInterstitialDue();  // enough time and songs have passed since the last one
    static bool IsBeginner();         // no interstitials during a player's first songs
    static bool IsActiveABShowFullAdsUniqueSong();
    static int AdsIntervalOption();

    static void FireEventCountImpTotal(bool isReward);
    static std::string GetAdvertiseId() { return {}; }
    static void CheckBackgroundOfferWall() {}  // there is no offer wall

    // --- for the developer tools
    static void GMAds();
    static void GMIronAds();
    static void GMIronVideoAds();

    // --- the current rewarded request
    TypeReward typeReward = TypeReward::Ruby;
    std::string currentVideoAdReward;  // how analytics names the reward
    std::string rewardVideoPlacementId;
    int idSongForUnlock = -1, idSongPlayEndlessMode = -1, idWeeklyChallengeSongForUnlock = -1;
    std::string idSongForTrial, nameTheme;

    double lastTimeISAdsShown = 0;  // real seconds
    int interstitialsClosed = 0;    // counted through the run, so that a caller can tell whether one was really shown
    DESCRIBED(AdHelper)

private:
    void OnCreated() override;
    void HandleEvent(const AdsEvent& event);

    void BeginVideoRequest();
    bool TryShowVideo();
    engine::Routine WaitBehindOverlay();
    engine::Routine WaitInPopup();
    void OnWaitingCancelled(const Message&);
    void OnVideoRewardResult(RewardVideoResult result);
    void RewardFinishVideoAd();

    static bool CanRetryShowAds();
    bool HasPlayedEnoughSongs();
    engine::Task<> RunInterstitial(Action showPromotion, Action completeCallBack);
    engine::Task<> RunInterstitialForReward(Action showPromotion, std::string location);
    engine::Task<bool> ShowAndWait();  // true when an ad was seen

    std::pair<int, std::string> songIdToUnlock_;
    engine::Started routineTimeOutAds_;
    bool isClicked_ = false;     // a rewarded video was asked for, and is not over
    bool isUnanswered_ = false;  // that request has not been answered yet
    bool isRewardDue_ = false;   // the video has begun, and its reward was not given yet
    bool isInterstitialUnderWay_ = false;
    std::optional<int> uniqueSongOption_, adsIntervalOption_;
    int uniqueSongsWanted_ = 0;
    bool isUniqueSongRuleOn_ = false;
};

}  // namespace game
