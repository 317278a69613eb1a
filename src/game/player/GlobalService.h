#pragma once
#include "engine/base/Checked.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "game/charts/ChartSession.h"
#include "game/charts/Difficulty.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/player/GamePlayMode.h"
#include "game/player/ServerTime.h"
#include "game/player/records/SongIds.h"
#include "game/player/sync/ProfileSync.h"

namespace game {

class ISongOfTheDay;
class Session;
enum class HapticTypeConfig : int;
struct ConfigSongDataItem;
using SongPtr = std::shared_ptr<ConfigSongDataItem>;
using SongList = std::vector<SongPtr>;

struct DiscoveryCateModel {
    std::string name;
    int pos = 0;
};

struct GenreDataModel {
    std::string genre, name, path;
    int pos = 0;
    DESCRIBED(GenreDataModel, genre, name, path, pos)
};

// What the game remembers of this run: which song is to be played, how and from where, what reading its chart has left
// behind, and what is counted across plays.
class GlobalService : public SingletonMonoDontDestroy<GlobalService>,
                      public ChartSession,
                      public ServerTime,
                      public ProfileSync {
public:
    void Initial();  // once, when the profile is there

    // --- the song to play
    // `themes`: "DEFAULT" or a theme's id. `from` says where it was chosen.
    void SetSongToPlay(const SongPtr& song, std::string themes, GAME_PLAY_MODE mode, const std::string& from,
                       const std::string& customSongPlayType = {});
    // What was chosen; else the song of the day, else the last one played. Null when there is none of these.
    SongPtr CurrentSongPlay();
    void SetCurrentSongPlay(SongPtr song);
    void SetUpSongPlayType(const ConfigSongDataItem& song, GAME_PLAY_MODE mode, const std::string& customSongPlayType,
                           const std::string& from);
    void ResetDataForNewGame();
    void SetPlayMode(GAME_PLAY_MODE mode) { playmode = mode; }
    bool IsChallengeMode() const;
    bool IsLavaQuestMode() const { return playmode == GAME_PLAY_MODE::LAVA_QUEST; }
    bool IsMoodChangeAvailable() const { return !moodMapListNew.empty(); }
    bool IsPlayingScene() const { return isGamePlay; }
    void SetInGamePlay(bool playing) { isGamePlay = playing; }
    static bool IsLargeScreenDevice();  // a tablet, or shaped like one
    static bool bIsIpadRatio() { return IsLargeScreenDevice(); }
    static float GetScaleOptimizedForPortrait();  // 1 on a 9:16 screen, less on any other

    GAME_PLAY_MODE playmode = GAME_PLAY_MODE::NORMAL;
    std::vector<int> listIdSongPlayed;  // the songs played in this run, in their order
    std::string songPlayFrom;
    std::string actionPhaseThemes = "NORMAL";  // the play's theme
    std::string themePlayedLast;               // "Again" is still that song, and keeps it
    std::string CurrentSongPlayType;           // for analytics
    std::string detailedSongLocation;          // for analytics, too; see GetDetailSongLoc
    SongPtr CurrentHighlightSong;
    SongPtr tutorialSongDataItem;
    SongPtr rewardedSongData;  // a video for it is being watched
    int bgIdxMoodChange = 0;   // the mood that is on
    GameDifficulty currentGameDifficulty = GameDifficulty::Normal;
    int boxEventInGame = 0;
    engine::DateTime lastTimeShowedFSRevive;
    bool isBlockOnFreeRevive = false;  // the tile that is free once waits for its tap
    SongPtr SongShardPlayCache;        // won with shards, and to be played next
    bool isPlayNewSongShard = false;
    static bool CheckConditionPlaySongWithJapan() { return false; }  // no song is bound to a region

    // --- songs by their ids; null when nobody knows them
    static SongPtr GetSongDataItemFromId(std::string_view zrmId, int id);
    static SongPtr GetSongByID(int id, std::string_view zrmId);
    static SongPtr GetSongByZrmID(std::string_view zrmId) { return GetSongByID(0, zrmId); }

    // --- what screens share
    void LoadGenreData();  // the built-in genres, shuffled
    std::vector<GenreDataModel> genreData;
    static std::string InterpolateRankToString(int rank);  // "17", or "TOP 12%" from rank 1000 on
    void RandomLoadingIcon();                              // draws another order of the icons 1 to 5
    void CheckRandomLoadingIcon();                         // unless there is one
    int GetLoadingIcon(int pos) const;
    std::vector<int> listLoadingIconId;

    // --- the player's settings
    static bool IsFixedPerfectLine();
    int GetStylesTiles() const;  // the style of tiles that the play's theme has
    void SetStylesTiles(int styles) const;
    static HapticTypeConfig ConfigHaptic();       // always None: each tile kind has a haptic of its own
    static HapticTypeConfig UserHapticSetting();  // None: the player wants no haptics at all
    static void SetUserHapticSetting(HapticTypeConfig type);

    // --- hearings and loads of songs, as analytics follows them
    const std::shared_ptr<Session>& CurrentSessionSongPlay() const { return currentSessionSongPlay_; }
    void SetCurrentSessionSongPlay(std::shared_ptr<Session> session);  // the present one becomes the previous
    std::shared_ptr<Session> previousSessionSongPlay;
    std::string currentSessionSongLoading;  // a GUID, or empty

    // --- songs that go well with those played last; each song that is set to play asks anew
    void FetchBrevantRecommend(const std::string& brevantApi, int limit);  // `limit`: of the songs it tells of
    SongList brevantRecommends;
    bool bCanShowPopupAfterPlaySong = false;

    // --- backgrounds move with the song's tempo
    void CalcSpeedAnimBG(int bpm);
    int SongBPM = 0;  // the song's tempo, within the bounds that backgrounds follow
    float speedChangeBG = 0;

    // --- the song of the day; null while nobody chooses one
    ISongOfTheDay* SongOfTheDay() const;
    bool EnableDailySongChoice() const;  // the player may choose it
    bool UseDailyChooseSong() const;     // and has done so
    std::optional<SongIds> songOfTheDayID() const;
    bool IsSOTDExist() const;
    bool IsSongOfTheDay(std::string_view zrmId, int id) const;
    void SetSOTDPlayed();
    bool IsSongOfTheDayPlayed() const;
    engine::DateTime endOfSOTD() const;
    int sotdPosition() const;

    // --- around a play
    void AddSongPlayedInDay();
    bool isShowFSAdsEndGameMode() const;  // the last full-screen ad after a play is long enough ago
    int lastHighscore = 0;                // the song's best score when its play began
    int lastFriendRank = -1;

    // --- where the game is
    bool isGamePlay = false;
    bool isInRewardScreen = false;
    bool isInChartList = false;        // the song was chosen from a ranking
    bool cacheIsTutorialDone = false;  // when the run began
    bool isInTutorialNewUser = false;
    bool onBoardingStep = false;
    bool isRestartSession = false;
    bool isCurrentMultiplierOnly = false;
    bool isWatchAdSOTD = false;

    // --- where a song was started: "discovery.(2)top_hits.5"
    std::string GetDetailSongLoc(int tempPos, const std::string& location) const;
    void SetDiscoverySubLoc(DiscoveryCateModel model, std::string sub, int pos);
    void ResetDiscoveryCache();
    void AddSuggestionItem(const std::string& name, int pos);
    void RemoveSuggestionItem();
    std::optional<DiscoveryCateModel> disModel;
    std::string subCatName;
    int subPos = 0;
    bool discoverySeeAllClicked = false;
    engine::CheckedStack<std::string> suggestStack;

    // --- counters; those with `addOne` count first when it is set
    static int CountSongStart();  // rounds ever started
    static void SetCountSongStart(int count);
    static int GetSongStartTotal(bool addOne);
    static int GetSongStartUnique(bool addOne);
    static int GetSongStartUniqueNormal();   // counts one more with each call
    static int GetSongStartUniqueSpecial();  // likewise
    static int GetSongStartUniqueRecommend(bool addOne);
    int GetSongPlayedCount_ID(int idSong, bool isResultScreen);  // how often the song was played in this run
    float TimeInGame() const { return timeInGame_; }
    void SetTimeInGame(float seconds) { timeInGame_ = seconds; }
    static bool IsNewUser();
    static bool IsOldUserLogin();

    // Whether a song's file is on the device: kept before under that name, or delivered with the game and now kept.
    // Then `url` becomes its place. `version`: of the delivered copy, 0 when it has none.
    static bool CheckCachedData(const std::string& fileName, int version, std::string& url);

    DESCRIBED(GlobalService)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnAppPaused() override;
    void OnAppResumed() override;

    std::string DiscoveryPath() const;
    void RecommendWhenDue();

    SongPtr currentSongPlay_;
    SongPtr itsParent_;  // a harder version still knows its song when their table has been replaced
    std::shared_ptr<Session> currentSessionSongPlay_;
    engine::OrderedMap<int, int> playedCounts_;
    float timeInGame_ = 0, updateTimeInGame_ = 0, cacheTimeInGame_ = 0;
};

}  // namespace game
