#pragma once
#include <deque>

#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace engine {
template <class T>
class Task;
}

namespace game {

class AnalyticsSongEngagementParamBuilder;
class AnalyticsSongPlayType;
struct AudioDeviceInfo;
struct ConfigSongDataItem;
struct NoteData;
enum class GAME_PLAY_MODE : int;
enum class TypeReward : int;

// The single entry point for analytics events. It adds the device's identity to an event and hands it to the analytics
// service and the event database, the engagement predictor, the attribution service and the message bus.
//
//     AnalyticsHelper::LogAnalyticDic("banner_click", {{"id", 7}, {"place", "home"}});
//
// Values are texts, integers, floats or booleans; pass an enumeration by its name. Every event is a line
// "analytics NAME key=value ..." in the journal. docs/analytics.md says where it goes from there.
struct AnalyticsHelper {
    using Text = const std::string&;
    using Song = const ConfigSongDataItem&;

    // --- any event
    static void LogAnalyticDic(Text event, AnalyticsParameters parameters);  // now; main thread only
    // With the next frame, from any thread. Entries without a key or a value are dropped.
    static void LogPairs(Text event, AnalyticsParameters pairs = {});
    // LogPairs with one pair, or none.
    static void LogNormalAnalytic(Text event, Text key = {}, engine::Any value = {});
    static void LogNormalAnalyticMultipleKeyValue(Text event, AnalyticsParameters parameters);  // LogAnalyticDic
    static void DelayLog(Text event);                                                           // two frames later
    static void LogOnlyDevMode(Text event, AnalyticsParameters pairs);
    static void LogDevError(Text info) { LogNormalAnalytic("dev_error", "info", info); }
    // Straight to the analytics service: no identity and no other receiver.
    static void LogRegisteredEvents(Text event, AnalyticsParameters parameters);
    // Calls the logger for the old name, the standardized one, or both, as the configuration says.
    using Logger = std::function<void(Text event)>;
    static void LogStandardizedEvent(Text event, const Logger& oldName, const Logger& standardized);
    static std::string ConvertToOldEventName(Text event);

    // --- counted events: "accumulated_count" says how many of that name there have been, this one included
    static int GetAccumulatedCount(Text event, int defaultValue = 1);
    static void SetAccummulatedCount(Text event, int count);
    static int NextCount(Text event);                                   // returns the count of this event and adds one
    static void LogNormal(Text event, AnalyticsParameters pairs = {});  // LogPairs with the count as the last pair
    static void LogWithAccumulatedCount(Text event) { LogNormal(event); }
    static void LogAccumulatedCountOnce(Text event);
    // Adds the count unless the event has one.
    static void LogEventWithAccummulatedUpdate(Text event, AnalyticsParameters parameters);
    // Counts in a preference, from 1, and logs only the milestones: "song_revive_9".
    static void LogEventWithNumber(Text event, Text prefKey, std::span<const int> milestones,
                                   AnalyticsParameters pairs);
    static void LogEventPer2Times(Text event);
    static constexpr std::array LOG_CONTINUE_CLICK_LIST{9, 12};

    // --- the attribution service alone; dropped until it has started
    static void LogAFAnalyticDic(Text event, const AnalyticsParameters& parameters = {});
    static void LogAFAnalytic(Text event, Text key, Text value) { LogAFAnalyticDic(event, {{key, value}}); }
    static void LogAFAnalyticNotDic(Text event) { LogAFAnalyticDic(event); }
    static std::string GetAppsFlyerId();

    // --- start-up and user properties
    static engine::Task<void> Initialize();  // attribution (which waits for consent), the in-house client, the device
    static void InitializeTapStream();
    static void InitFirebaseSegment();  // once the profile is there
    static void AddFirebaseUserProperties(Text name, Text value);
    static void AddFirebaseSegmentTimeStart();  // counts a song's start
    static void AddFirebaseSegmentTimeEnd();
    static void SetCrashlyticsKey(Text key, Text value);
    static void LogEnterExperiment();
    static void LogNewUserInstallation(Text appsflyerId, Text mediaSource, Text installTime, Text afMessage);

    // --- the parameters of song events. The counter of `event` advances unless `getParamsOnly` is set.
    static AnalyticsParameters InitProductParams(Text event, Song song, Text songMode, Text detailedLoc = {},
                                                 bool getParamsOnly = false);
    static AnalyticsParameters BuildSongAnalyticsParams(Text event, Song song, Text songMode,
                                                        bool getParamsOnly = false);
    static AnalyticsParameters GetSongResultParams(Song song, Text songMode, Text baseEvent,
                                                   bool getParamsOnly = false);
    static AnalyticsSongPlayType& SongPlayType();  // game/analytics/SongEventHooks.h
    static AnalyticsSongEngagementParamBuilder& SongEngagementParamBuilder();
    static std::string GetModeLog(Song song);  // how the player came to it
    static std::string GetSongUnlockType(Song song);
    static std::string ConvertSongUnlockType(Song song);
    static float GetSongProgress();  // percent, rounded up
    static int GetTotalNotes();
    static float GetSongPlayTimeMidi();
    static std::string GetAccuracy();  // "[perfect, great, good, bad]"
    static void AppendThemeId(AnalyticsParameters& parameters);
    static std::string GetFailedNoteTypeForAnalytics();
    static float GetPct(int value, int total);
    static bool IsPlayed3Stars(Song song);
    static bool IsInGameplay();
    static std::string OnlineStatus();
    static std::string GetAudioDeviceInfo();
    static int CountTotalSongRecommendPlayed();

    // --- a song, in the order of a play
    static void LogSongImpression(Song song, Text detailedLoc, Text songMode);
    static void LogSongPreview(Song song);
    static void LogSongCardClick(Song song, Text songMode);
    static void LogSongClick(Song song, Text songMode);
    static void LogMultiDiffPopupImpression(Song song, Text detailedSongLocation);
    static void LogMultiDiffPopupClick(Song song, Text detailedSongLocation, Text option);
    static void LogSongStart(Song song, Text songMode);  // the song is on the field and waits for the first tap
    static void LogEventSongAP(Song song, bool isRevivePackageShown);
    static void LogSongStartUnique(Song song, Text songMode);
    static void LogSongTapStart(Song song, Text songMode);
    static void LogSongTapStartUnique(Song song, Text songMode);
    static void Log_Me_Start(Song song, Text songMode);  // 15 seconds were played
    // Called when the fever is over; `timeStart` is in real seconds.
    static void LogFeverEvent(double timeStart);
    static void LogSongFail(Song song, bool ableToRevive, Text obstacleType, Text songMode, Text reviveType,
                            const NoteData* failedNote);
    static void LogSongFailOptionClick(Song song, Text optionType, Text songMode);
    static void LogEventSongReviveImpression(Song song, Text songMode, Text reviveType);
    static void LogEventSongReviveImpressionSafetyNet(Song song, Text songMode);
    static void LogEventSongReviveClick(Song song, int numContinue, bool isClickedSuccess, Text songMode,
                                        Text reviveType);
    static void LogEventSongRevive(Song song, int numContinue, Text songMode, Text reviveType);
    static void LogEventSongReviveSafetyNet(Song song, int numContinue, Text songMode);
    static void LogSongEnd3Stars(Song song, Text songMode);
    static void LogSongEndUnique3Starts(Song song, Text songMode);  // the first time for each song: its caller knows
    static void LogSongEndlessMode(Song song, Text enterEndless, Text songMode);
    static void LogSongResult(Song song, Text songMode);
    static void Log_Me_Result(Song song, int score, float percentComplete, int coinReward, Text songMode);
    static void LogSongNextOnboarding(Song song);
    static void LogSongReplay3StarsMM(Song song);  // for a replay from a list, if the song has three stars
    static void LogSongReplay3StarsResult(Song song);
    // Only if the player has a record of the song.
    static void LogSongReplayMM(bool isNormal, int indexSong, Song song);
    static void LogSongReplayResult(bool isNormal, int indexSong, Song song);
    static void LogSongStartUnique(bool isNormal, Song song);
    static void LogSongStartUniqueRecommend(Song song);
    static void LogNormalSongPurchase(Text songName, bool isDiscountSong, Text from, bool byRuby);

    // --- what the player was doing when the app was killed: stored at every pause, reported by the next run
    static void StoreSongForceCloseParams();
    static void StoreSceneForceClose();
    static void LogSongForceClose();
    static void LogSceneForceClose();
    static void CheckLogForceTutorialForceClose();

    // --- loading. The events of one song's load share an id.
    enum class LoadingType : int {
        first_install_loading = 0,
        initial_loading = 1,
        song_select_loading = 2,
        result_songlist_loading = 3,
        result_retry_loading = 4,
        result_nextsong_loading = 5,
        result_unidentify = 6,
    };
    static void LogLoadingResult(LoadingType loadingType, Text songID, Text songName, float time, Text result,
                                 Text errorID = {});
    static void LogGameSessionLoadingEvent(Text event, AnalyticsParameters pairs);
    static void ResetGameSessionLoadingEvent();
    static void LogOpenGameError(Text event, AnalyticsParameters pairs) { LogPairs(event, std::move(pairs)); }
    static void LogLoadingSongResultTimeOut(const ConfigSongDataItem* song, Text popupInfo, Text failReason);
    static void LogSongListOTACheck(Text event, bool hasChanged);
    static void LogSongListOTALoadStart(Text event, Text url);
    static void LogSongListOTALoadSuccess(Text event, Text url, float duration);
    static void LogSongListFallback(Text failedURL, Text fallbackURL, Text reason, std::int64_t errorCode);
    static void LogAlbumOTACheck(bool hasChanged) { LogSongListOTACheck("check_album_ota", hasChanged); }
    static void LogAlbumOTALoadStart(Text url) { LogSongListOTALoadStart("album_ota_load_start", url); }
    static void LogAlbumOTALoadSuccess(Text url, float duration);
    static void LogThemeLoadingSuccess(Text themeId, float duration, Text status);
    static void LogThemeLoadingFail(Text themeId, float duration, Text reason, float currentPercent);
    static void LogTutorialLoadingFail(Song song, Text message);

    // --- screens and navigation
    static void LogOpenScene(Text sceneName);
    static void LogScreenView(Text screenName) { LogNormalAnalytic("screen_view", "screen_view", screenName); }
    static void LogScreenShow(Text screenName, const AnalyticsParameters& additionalParams = {});
    static void LogBottomClickWithAccum(Text placement) { LogNormal("bottom_click", {{"placement", placement}}); }
    static void LogButtonClick(Text event, Text btnName) { LogNormalAnalytic(event, event, btnName); }
    static void LogOnline(Text event, Text parameter) { LogNormalAnalytic(event, event, parameter); }
    static void LogOnBoarding(Text level) { LogNormalAnalytic("Onboarding", "Onboarding", level); }
    static void CrossPromo_Click(Text partyId) { LogNormal("crosspromo_click", {{"party_id", partyId}}); }
    static void LogClickItem(Text /*itemID*/) {}  // accepted and ignored
    static void LogFBLoginAll(Text /*source*/) {}

    // --- onboarding and feature tutorials
    enum class FeatureScreen : int {
        // clang-format off
        discover_tab, nonstop, battle_tab, custom_match, create_room, password_room, download, play, checkpoint,
        quick_match, mission_tab, home, leaderboard, profile, crown, favorite, preview, see_all, search,
        // clang-format on
    };
    static void LogArtistSelected(Text nameArtist, Text idArtist);
    static void LogGenreSelected(Text nameGenre);
    static void LogArtistDone(int countTotal);
    static void LogGenreDone(int countTotal);
    static void LogEventSubCataShow(int page, float time);
    static void LogSubIntroButtonClick(Text buttonName);
    static void LogTutorialPopupShown(FeatureScreen feature);
    static void LogTutorialButtonClick(FeatureScreen feature);
    static void LogTutorialExitClick(FeatureScreen feature);
    // The steps of importing a song, from choosing the file to playing it, that have not been logged yet.
    static std::deque<std::string>& UploadLocalContent();

    // --- sign-in, profile and friends
    static void LogFBLoginClick(Text location);  // the next three are logged only after it
    static void LogFBLoginFailed();
    static void LogFBLoginSuccess();
    static void LogDataSyncPopupShow(bool usingServerData);
    static void LogAvatarChangeClosed(int ownAvatars, Text currentAvatarId);
    static void LogOpenLeaderBoardClick(Text location);
    static void LogOpenShopPopup(Text location);
    static void LogProfileImpression() { LogNormal("profile_impression"); }
    static void LogProfileEngagement() { LogNormal("profile_engagement"); }
    static void LogLeaderboardImpression() { LogNormal("leaderboard_impression"); }
    static void LogLeaderboardEngagement() { LogNormal("leaderboard_engagement"); }
    static void LogBattleImpression() { LogNormal("battle_impression"); }
    static void LogBattleEngagement() { LogNormal("battle_engagement"); }
    static void LogFBInviteClick(bool setting);
    static void LogFBInviteSuccess(bool setting);
    static void LogEmoSent(Text emo);
    static void LogSpectatorModeClick() { LogPairs("spectator_mode_click"); }
    static void LogSpectatorModeSwitch() { LogPairs("spectator_mode_switch"); }

    // --- search, song requests and song shards
    enum class SearchFinishAction : int {
        close_search_bar_or_navigate_away = 0,
        clear_search_bar = 1,
        interact_with_search_result = 2,
    };
    static void LogSongSearch(Text keyword, SearchFinishAction action, int numOfResults,
                              const AnalyticsParameters& top5Name, const AnalyticsParameters& top5Id);
    static void LogSearchEvent(AnalyticsParameters pairs) { LogPairs("search", std::move(pairs)); }
    static void LogSongRequest(Text songName, Text artistName);
    static void LogSongRequest(Text songName) { LogNormalAnalytic("request_submit", "song_name", songName); }
    static void LogSongRequestPopupImpression() { LogPairs("request_impression"); }
    static void LogSongShardReceived(int amount, Text source);
    static void LogSongShardClick() { LogPairs("song_shard_click"); }
    static void LogSongShardUnlock() { LogPairs("song_unlock_shard_received"); }

    // --- rewards, quests, tours, level and rating
    static void LogRewardSongShown(Text rewardSongName, engine::Any progress);
    static void LogRewardSongClose() { LogPairs("is_reward_song_close"); }
    static void LogRewardSongReceived(Text songName, engine::Any dailySongProgress, int ads);
    static void LogRewardUnlockEvent(AnalyticsParameters pairs) { LogPairs("reward_unlock", std::move(pairs)); }
    static void LogSongPackRewardAnalyticDic(Text event, AnalyticsParameters data);
    static void LogQuestClick(engine::Any questId, int packId, Text category, float progression);
    static void LogQuestCompleted(engine::Any questId);
    static void LogTourPopupShown() { LogPairs("tour_popup_intro_shown"); }
    static void LogTourPopupConfirm() { LogPairs("tour_popup_confirmed"); }
    static void LogTourPopupInfo() { LogPairs("tour_info_shown"); }
    static void LogLevelUp(Text level);
    static void LogPopupRating(Text type, Text action, std::optional<int> rate = {}, Text feedback = {});

    // --- themes, audio devices and ads
    static void LogThemePreviewEvent(Text themeId, int order, Text unlockType, Text location, bool previewLoaded);
    static void LogThemeUnlockedEvent(Text themeId, int order, Text unlockType, Text location, bool previewLoaded);
    static void LogAudioDeviceConnect(const AudioDeviceInfo& info);
    static void LogAudioDeviceDisconnect(const AudioDeviceInfo& info);
    static void LogAdsRewardStateEvent(bool isStart, TypeReward adsFor);
    static void LogAdsFullStateEvent(bool isStart);
    static std::string GetTypeStringAdsVideo(TypeReward type);
    static void Check10AdsCondition();  // every tenth impression in the event database logs the revenue of the ten
    static void LogEventChallenge(GAME_PLAY_MODE mode);

    // --- battles
    static void LogTimeBeginBattle();
    static void LogTimeBeginToMovetoGP();
    static void LogTimeMoveToGPToReadySong();
    static void LogTimeReadySongToBattleReady();
    static void LogBattlePlayerInfo(int userLevel, int songId);
    static void LogBattlePointRange(int score, int songId);
    static void LogFinish(int finishTime);
    static void LogEventOnline(Text key, int data, Text keyword) { LogNormalAnalytic(keyword, key, data); }
    static void LogBattleModeFinish(bool win);
};

}  // namespace game
