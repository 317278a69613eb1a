/*
 * Holds the game's tunable values together with the defaults they start from. Constructing a model
 * applies the defaults written beside the members, and the description at the end of the struct
 * then makes the data members reachable by name, so a key of the configuration file can replace a
 * default. The addresses of a first install take another path: they are static functions left out
 * of the description, so no key of that file reaches them. Sheets are named both by single links,
 * as plain texts, and by the per-country link sets at the end.
 */
#pragma once
#include "engine/base/OrderedMap.h"
#include "game/config/app/LinkConfig.h"

namespace game {

// Where one variant of the catalogue comes from.
struct ConfigCoinData {
    // All four texts start empty, and nothing here falls back to the links of GameConfigModel, so
    // a reader has to expect an entry with some of them blank.
    std::string linkSongData, linkLevelConfig, linkQuestConfig, eventName;
    // Starts at 2, while the member of the same name in GameConfigModel starts at 5; the two are
    // separate values and changing one leaves the other alone.
    int videoAdsRewardLife = 2;
    // A new member has to be named here as well as declared above, or it stays unknown to whatever
    // works from this description.
    DESCRIBED(ConfigCoinData, linkSongData, linkLevelConfig, linkQuestConfig, eventName, videoAdsRewardLife)
};

// Constants of the game that a file of its own may change: its keys are these names.
struct GameConfigModel {
    // Whatever the constructor sets wins over the initialiser written beside a member, so look at
    // both before trusting a default below.
    GameConfigModel();

    // --- addresses; their hosts are settings
    static std::string CHECK_GEO_IP_URL();  // tells the player's country
    static std::string DEFAULT_SONG_URL();  // this and the following: sheets of a first install
    static std::string DEFAULT_KID_SONG_URL();
    static std::string DEFAULT_LEVEL_URL();
    static std::string DEFAULT_SONG_PACK_URL();
    static std::string DEFAULT_SONG_PACK_KID_URL();
    static std::string DEFAULT_ARTIST_DICOVERY_URL();
    static std::string DEFAULT_TUTORIAL_SONG_URL();

    // --- play and tests of variants
    bool usingFirebaseConfig = false;
    // The spelling of a member is also its key in the file, odd or not. Renaming one here and in
    // the description makes files that use the old key miss it.
    bool usesnowingame = false;
    std::vector<std::string> localizeConfigSong;
    // The braces matter: {50, 50} is a list of two shares that make 100, whereas (50, 50) would
    // build fifty entries of 50.
    std::vector<int> listPercenABTestBtnPlayHome{50, 50};
    bool cacheimgcross = true;
    int rubyLessThanToshowOffser = 50;
    bool USING_CODE_ONOFF_MULTI_TOUCH = true;
    bool IS_SERVER_TIME = true;
    bool IS_QUEST_LOGIN = false;
    bool AlwayshowFullAds = false;

    // --- advertisements
    std::string unityAndroidID;
    std::string unityIOSID;
    int videoAdsRewardRuby = 5;
    int videoAdsRewardRubyLimitTime = 50;
    int videoAdsRewardLife = 5;

    // --- variants of the catalogue, and how far fingers may stray in each
    std::vector<ConfigCoinData> dataCoinAbtest;
    // Nine lists follow in three groups: no suffix, 1 and 2. Each list has four entries, and along
    // it the limits fall while the distances rise. Position 1 of this first group, for example,
    // reads 3 up, 3 down and 150. Keep the lengths equal, so that an index valid in one list is
    // valid in its partners.
    std::vector<int> listlimitTouchFalseUp{5, 3, 1, 0};
    std::vector<int> listlimitTouchFalseDown{6, 3, 2, 0};
    std::vector<int> listDistanSyncConfig{100, 150, 220, 300};
    // At no position is a limit of this group lower than in the first one: 6, 4, 3, 2 against 5,
    // 3, 1, 0 for up.
    std::vector<int> listlimitTouchFalseUp1{6, 4, 3, 2};
    std::vector<int> listlimitTouchFalseDown1{6, 4, 3, 2};
    std::vector<int> listDistanSyncConfig1{150, 220, 300, 400};
    // Differs from the group with suffix 1 in its limits alone, and there from the second position
    // on: 5 against 4, 4 against 3, 3 against 2. The distances are the same.
    std::vector<int> listlimitTouchFalseUp2{6, 5, 4, 3};
    std::vector<int> listlimitTouchFalseDown2{6, 5, 4, 3};
    std::vector<int> listDistanSyncConfig2{150, 220, 300, 400};

    // --- shares of the A/B tests, in percent
    int levelShowOnboarding = 4;
    bool enableSwichPlayBtnHome = true;
    std::vector<int> listPercenABTestOnBoardingSonglist{50, 50};
    // Optional, so that a list nobody gave can be told from one given as empty. Test it before
    // use, as reading an optional without a value is undefined behaviour.
    std::optional<std::vector<int>> listPercenABTestConfigSong2;
    // The shares make 100 with nobody in the first variant and half of the players in each of the
    // other two. The zero keeps its place so that the positions of the others do not shift.
    std::vector<float> listPercenABTestVideoOnboarding{0, 50, 50};
    std::optional<std::vector<std::string>> listConfigSong2;
    bool useBackupGamePlay = false;
    // The whole numbers compile in a list of floats because they are constants that a float holds
    // exactly; an int variable in their place would be rejected as a narrowing conversion.
    std::vector<float> listVolumeOP2{0.75f, 1, 1, 0.75f, 0.625f, 0.5f, 0.25f, 0};
    // 82 + 6 + 6 + 6 makes 100, and so does 80 + 5 + 5 + 5 + 5 in the next list. Whoever raises
    // one share has to take the same amount from another.
    std::vector<int> listABSmooth{82, 6, 6, 6};
    std::vector<int> abTestPercent_Aug2Themes{80, 5, 5, 5, 5};
    // -1 is not a position in any list, so this value must be checked before it is used as an
    // index.
    int defaultThemes = -1;

    // --- trackers and storage
    int percentDiscount = 50;
    bool enableTapStream = true;
    std::string tapStreamAccountName;
    std::string tapStreamSDKSecret;
    int freeStorageForContinue = 500;
    int MAXFPS = 60;

    // --- server and saving, in seconds
    float REFRESH_SYNC_SAVE_DATA_TIME = 30;
    float COFF_UPDATE_TIME_SERVER = 60;
    // Half an hour, in whole seconds. The 64-bit integer allows comparison with long spans of
    // seconds without the rounding that a float shows above 16,777,216.
    std::int64_t TIME_DISCONNECT_ALLOW = 1800;
    float TIME_SYNC_LIMIT = 0.1f;

    // --- configuration sheets: their names in the data folder, and where they come from
    std::string FILE_LOCAL_CONFIG_SONGDATA = "SongData";
    std::string FILE_LOCAL_CONFIG_LEVEL = "configlevel";
    std::string FILE_LOCAL_CONFIG_QUEST = "configQuest";
    std::string FILE_LOCAL_CONFIG_LEVEL_REWARD = "configLevelReward";
    std::string FILE_LOCAL_CONFIG_DAILY_REWARD = "configDailyReward";
    std::string ConfigSongData_Link;
    std::string ConfigSongData_Link2;
    std::string ConfigSurvey_Link;
    std::string ConfigUserLevel_Link;
    std::string ConfigQuest_Link;
    std::string ConfigLevelReward_Link;
    std::string ConfigDailyReward_Link;
    std::string configSongPack_url;
    // No value and an empty address are two different states here, unlike the plain links above,
    // which can only be empty.
    std::optional<std::string> localizationURL;

    // --- languages of the device that the game speaks, and their flags
    engine::OrderedMap<std::string, std::string> supportedLanguages;

    // --- the song and its tiles
    float TIME_SMOOTH_BEGIN = 0.15f;
    float TIME_SMOOTH_END = 0.15f;
    float AUDIO_DELAY_MIDI = 0.1f;
    float AUDIO_DELAY_PLAY = 0.1f;
    float TIME_DELAY_INTERRUPT = 0.5f;
    float DELAY_TIME_FOR_SYNC = 0.1f;
    float ANDROID_ADD_DISTANCE = 0;
    bool PERPECT_MODE = true;
    bool PERPECT_LINE = true;
    float PERPECT_LOCATION = -600;
    float PERPECT_LOCATION_Y_SPRITE = 120;
    float TIME_MAXIMUM_SKIP_NOTE = 0.01f;
    float DISTANCE_PERFECT = 250;
    float DISTANCE_GOOD = 450;
    float DISTANCE_WITH_NOTE = 400;

    // --- points and judgements. Factors are parts of a tile's height.
    int SCORE_PERFECT = 5;
    int SCORE_GREAT = 3;
    int SCORE_GOOD = 2;
    int SCORE_BAD = 1;
    float NOTE_CENTER = 240;
    std::string KEY_AUDIO_LATENCY = "Audio_Latencyv3.90";
    float DEFAULT_AUDIO_LATENCY = 0;
    // For a tile 400 high the three factors give 120, 200 and 300. They have to rise in this
    // order, or a better judgement would reach further than a worse one.
    float FACTOR_PERFECT = 0.3f;
    float FACTOR_GREAT = 0.5f;
    float FACTOR_GOOD = 0.75f;

    // --- further sheets
    std::string ConfigArtistDiscoveryURL;
    std::string kidModeAvatarConfigs;

    // --- switches
    bool ENABLE_LOG_ANALYTICS = true;
    bool ENABLE_APPFLYER = true;
    bool ENABLE_FACEBOOK = false;
    bool ENABLE_CHARTBOOST = true;
    bool ENABLE_OFFERWALL = true;
    bool ENABLE_LOCALPUSH = false;
    bool ENABLE_TOVANALYTIC = false;
    bool ENABLE_REMOVE_OLDSONGS = false;

    // --- tutorial, rewards and prices
    int lastNoteTutorial = 8;
    int step2NoteTutorial = 4;
    bool IS_USE_GM = true;
    int sessionTime = 30;
    int REWARD_FIRST_TIME_LOGIN = 10;
    // These three lists have no default, unlike the coin list after them, so code that offers an
    // exchange has to handle their absence first.
    std::optional<std::vector<int>> lives_exchange_values;
    std::optional<std::vector<int>> lives_exchange_prices;
    std::optional<std::vector<int>> lives_exchange_values_coin;
    std::vector<int> coins_exchange_values{100, 1100, 15000};
    int startingPriceToContinue = 5;

    // --- in play
    bool enableTips = false;
    std::optional<std::vector<std::string>> tipsKey;
    std::vector<float> valueContinue{0.8f, 0.8f, 0.8f, 0.8f};
    float overlapValue = 0.2f;
    int abTestChangePitchGameplay = -1;
    int abTestChangePitchGameplayPercent = 100;

    // --- limits
    int limmitReportQuestInOneSession = 1;
    bool IS_CHECK_HARDDISK = true;
    int scoreRangeForShowFriend = 10;
    int tilesRangeForShowNextFriend = 5;
    int defaultAbFriendInGame = -1;
    int minScoreForShow = 100;
    // Starts outside the range 0 to 100, so it cannot be mistaken for a real percentage; test for
    // it before calculating.
    int percentShop = -1;
    float timeOutLoading = 30;
    float throwTimeOnline = 40;

    // --- the rest of the menus
    std::vector<int> gachaKeyQuality{1, 3, 8, 15};
    // Has no bounds at first; code that takes its first or last entry must check for an empty
    // list.
    std::vector<float> cacheBoundDifficulty;
    int fanpageClick = 1;
    bool isShowProgressScoreInGame = true;
    bool isEnableMakingOnline = true;
    bool onAutoModeOnline = true;
    bool isShowElo = true;
    int levelShowOnboardingOnline = 9;
    float timeoutFirebaseConfig = 3;
    bool getFrebase = true;

    // --- configuration sheets by country
    LinkConfig songDataConfigs;
    LinkConfig songKidDataConfigs;
    LinkConfig levelDataConfigs;
    LinkConfig songPackDataConfigs;
    LinkConfig songPackKidConfigs;
    LinkConfig artistDiscoveryConfigs;
    LinkConfig tutorialConfigs;

    // clang-format off
    DESCRIBED(GameConfigModel,
        usingFirebaseConfig, usesnowingame, localizeConfigSong, listPercenABTestBtnPlayHome, cacheimgcross,
        rubyLessThanToshowOffser, USING_CODE_ONOFF_MULTI_TOUCH, IS_SERVER_TIME, IS_QUEST_LOGIN, AlwayshowFullAds,
        unityAndroidID, unityIOSID, videoAdsRewardRuby, videoAdsRewardRubyLimitTime, videoAdsRewardLife,
        dataCoinAbtest, listlimitTouchFalseUp, listlimitTouchFalseDown, listDistanSyncConfig, listlimitTouchFalseUp1,
        listlimitTouchFalseDown1, listDistanSyncConfig1, listlimitTouchFalseUp2, listlimitTouchFalseDown2,
        listDistanSyncConfig2, levelShowOnboarding, enableSwichPlayBtnHome, listPercenABTestOnBoardingSonglist,
        listPercenABTestConfigSong2, listPercenABTestVideoOnboarding, listConfigSong2, useBackupGamePlay,
        listVolumeOP2, listABSmooth, abTestPercent_Aug2Themes, defaultThemes, percentDiscount, enableTapStream,
        tapStreamAccountName, tapStreamSDKSecret, freeStorageForContinue, MAXFPS, REFRESH_SYNC_SAVE_DATA_TIME,
        COFF_UPDATE_TIME_SERVER, TIME_DISCONNECT_ALLOW, TIME_SYNC_LIMIT, FILE_LOCAL_CONFIG_SONGDATA,
        FILE_LOCAL_CONFIG_LEVEL, FILE_LOCAL_CONFIG_QUEST, FILE_LOCAL_CONFIG_LEVEL_REWARD,
        FILE_LOCAL_CONFIG_DAILY_REWARD, ConfigSongData_Link, ConfigSongData_Link2, ConfigSurvey_Link,
        ConfigUserLevel_Link, ConfigQuest_Link, ConfigLevelReward_Link, ConfigDailyReward_Link, configSongPack_url,
        localizationURL, supportedLanguages, TIME_SMOOTH_BEGIN, TIME_SMOOTH_END, AUDIO_DELAY_MIDI, AUDIO_DELAY_PLAY,
        TIME_DELAY_INTERRUPT, DELAY_TIME_FOR_SYNC, ANDROID_ADD_DISTANCE, PERPECT_MODE, PERPECT_LINE,
        PERPECT_LOCATION, PERPECT_LOCATION_Y_SPRITE, TIME_MAXIMUM_SKIP_NOTE, DISTANCE_PERFECT, DISTANCE_GOOD,
        DISTANCE_WITH_NOTE, SCORE_PERFECT, SCORE_GREAT, SCORE_GOOD, SCORE_BAD, NOTE_CENTER, KEY_AUDIO_LATENCY,
        DEFAULT_AUDIO_LATENCY, FACTOR_PERFECT, FACTOR_GREAT, FACTOR_GOOD, ConfigArtistDiscoveryURL,
        kidModeAvatarConfigs, ENABLE_LOG_ANALYTICS, ENABLE_APPFLYER, ENABLE_FACEBOOK, ENABLE_CHARTBOOST,
        ENABLE_OFFERWALL, ENABLE_LOCALPUSH, ENABLE_TOVANALYTIC, ENABLE_REMOVE_OLDSONGS, lastNoteTutorial,
        step2NoteTutorial, IS_USE_GM, sessionTime, REWARD_FIRST_TIME_LOGIN, lives_exchange_values,
        lives_exchange_prices, lives_exchange_values_coin, coins_exchange_values, startingPriceToContinue,
        enableTips, tipsKey, valueContinue, overlapValue, abTestChangePitchGameplay,
        abTestChangePitchGameplayPercent, limmitReportQuestInOneSession, IS_CHECK_HARDDISK, scoreRangeForShowFriend,
        tilesRangeForShowNextFriend, defaultAbFriendInGame, minScoreForShow, percentShop, timeOutLoading,
        throwTimeOnline, gachaKeyQuality, cacheBoundDifficulty, fanpageClick, isShowProgressScoreInGame,
        isEnableMakingOnline, onAutoModeOnline, isShowElo, levelShowOnboardingOnline, timeoutFirebaseConfig,
        getFrebase, songDataConfigs, songKidDataConfigs, levelDataConfigs, songPackDataConfigs, songPackKidConfigs,
        artistDiscoveryConfigs, tutorialConfigs)
    // clang-format on
};

}  // namespace game
