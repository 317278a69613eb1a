#pragma once
#include "game/config/abtest/AbTestModel.h"
#include "game/config/remote/DefaultConfig.h"
#include "game/config/remote/NewGameplayConfig.h"
#include "game/config/remote/TovGlobalConfig.h"

namespace game {

struct ABConfigData;
struct ABDecadeTutorial;
struct GenreConfig;
struct KwdConfig;
struct Layout2020Config;
struct RequireUpdateConfig;
struct SQLiteDBCleanConfig;
struct ServerConfig;
struct SignInWithAppleConfig;
struct TovAdsV2Config;
struct ZrmObservability;

enum class AnalyticsOptions : int { OLD = 0, STANDARDIZED = 1, ALL = 2 };

// The remote game configuration: each member is a key of the service. What the built-in text (config/firebaseconfig)
// and the service leave out stays as written here. The current one is ConfigManager::Instance().GameConfigsFrb().
struct GameConfigFirebase {
    // --- songs
    int artistLimit = 500;
    std::vector<std::string> songLabelConfig;
    std::string genre_kwd;  // JSON
    Section<GenreConfig> genreConfig;
    Section<game::KwdConfig> KwdConfig;
    Section<ABDecadeTutorial> decadeTutorial;
    std::vector<std::string> introSongIds;
    std::string AmazonSongTag = "Amazon";
    bool saleSongInChart = true;
    std::vector<float> listSaleInChart = {0.1f, 0.15f, 0.2f, 0.25f, 0.3f};
    float timeNextSongPopular = 12;
    std::string sotd_config;                                     // JSON
    std::optional<std::string> songlist_ota_url, album_ota_url;  // an empty one counts, too
    std::string song_metadata_ota_url;

    // --- tutorial
    std::shared_ptr<TutorialFlowConfig> TutorialFlow;
    std::string tutorialSongList;  // JSON

    // --- playing
    std::string newGameplayConfig;  // JSON
    std::string longNoteHaptic;     // JSON
    bool isStaticPerfectLine = false;
    bool enableStarCrownBar = true;
    int maxMultiplier = 0;
    float noteBadPercent = 0.3f;
    bool activeBestScore = false;
    float coinPerTile = 0.5259289f;

    // --- losing and going on
    int maxContinuePerGame = 6;
    int startingPriceToContinue = 5;
    float countdownTimeContinue = 5;
    float reduceTimeContinue = 1;
    bool isContinueByContinueItem = false;
    bool improveContinue = true;
    std::vector<float> valueContinue = {0.8f, 0.8f, 0.8f, 0.8f};
    HighValueUserConfig highValueUserContinueConfig;
    std::shared_ptr<RevivePackageConfig> revive_package = std::make_shared<RevivePackageConfig>();
    ReviveTutorialConfig revive_tutorial;
    std::shared_ptr<ReviveUIConfig> revive_ui;
    RestartReviveConfig restart_revive;
    AdSongFail ad_song_fail;

    // --- menus and popups
    bool onlineChallenge = true;
    bool showXmasSnow2 = false;
    bool showXmasHat2 = false;
    bool showXmasIntro = false;
    float TIME_WAIT_LOAD_MENU = 1;
    int levelShowBottomBar = 3;
    Section<Layout2020Config> layout2020;
    Section<Layout2020Config> layout_kwd;
    LoadingScreenConfig loadingScreenConfig;
    ThemeShopConfig themeShopConfig;
    RatingModel rating_pop_up;
    bool IconPlayAdsWithoutAdsLabel = false;
    bool showAppleMusicButton = false;
    std::string appleMusicLink;
    std::vector<std::string> INGAME_POPUP;
    std::vector<std::string> INGAME_POPUP_Test;
    bool showCMPPopup = false;
    Section<RequireUpdateConfig> requireUpdateConfig;
    ForceUpdateConfig forceUpdateConfig;
    int versionCodeForceUpdate = 0;
    std::vector<std::string> crossPromotionStore;  // eight fields each, joined by "#"
    bool showSongRewardInBattleResult = false;

    // --- rewards
    std::string missionTemplate1 = BuiltInMissions(1);  // JSON
    std::string missionTemplate2 = BuiltInMissions(2);  // JSON
    std::string rewardTemplate = BuiltInRewards();      // JSON
    std::vector<int> coins_exchange_prices = {10, 100, 500};
    int videoAdsRewardRuby = 5;
    int videoAdsSpecialGiftRuby = 5;
    int limitWatchVideoReward = 5;
    bool enableDoubleExpMar1 = true;
    int levelShowDoubleExpMar1 = 9;
    int timeForDoubleEXPMar1 = 2;
    std::vector<int> DailyAdOfferReward = {5, 500, 30};
    int cacheLevelItemRewardShow = 0;
    int coinRewardWhenOffContinueItemInDailyBonus = 100;
    bool isActiveDailyBonus = false;
    bool isActiveBoxEvent = true;
    bool isActivePopupEvent = false;
    std::vector<std::string> timeStartEvent = {"2018/3/27", "2018/3/27", "2018/3/27"};
    std::vector<std::string> timeEndEvent = {"2018/4/7", "2018/4/7", "2018/4/7"};
    bool useOfferWall = true;

    // --- ads
    Section<TovAdsV2Config> adsConfig;
    std::vector<std::string> adsVideoQueue = {"ironsrc"};
    std::vector<std::string> adsFullQueue = {"ogury", "ironsrc"};
    float TotalWaitingAds = 15;
    int adsInterval = 60;
    OpenAppAdModel open_app_ad;
    bool fs_commercial_break_new_ui = false;
    FSProgressionModel fs_progression;
    GameSpinoffConfig spinoffConfig;

    // --- services and addresses
    bool ENABLE_APPFLYER = true;
    bool ENABLE_LOG_ANALYTICS = false;
    int numNotesStartAnalytic = 50;
    std::vector<int> retentionLogDay = {0, 1, 2, 3, 4, 5, 6, 7, 30, 60};
    VariantInfoConfig variant_info;
    Section<SQLiteDBCleanConfig> sqliteDBCleanConfig;
    Section<ZrmObservability> ObserveConfig;
    std::string logV2Config;
    std::string checkversion_config;
    std::string newShareUrl;
    std::string FAN_PAGE_URL;
    std::string linkUpdateGame;
    std::string termsOfUserLinkIOS;
    std::string privatePolicesIOS;

    // --- A/B tests, and what has no better place
    std::vector<AbtestVersionModel> listAllAbtest;
    std::vector<AbtestVersionModel> listAllAbtest_2019Jan2;
    TovGlobalConfig globalConfig;
    DefaultConfig defaultConfig;

    // --- read by older versions of the game
    std::string demographic_data;
    std::vector<std::string> eventBlacklist2;
    std::vector<std::string> LOCAL_NOTI;
    std::vector<std::string> LOCAL_NOTI_Test;
    std::string surveyConditions;
    std::vector<std::string> remoteLogviewerWhiteList;
    bool isStartSongCard = false;
    bool useEventGateway = false;
    bool showXmasSubscreen = false;
    std::string tournamentUrl;
    float volumeSfx = 0.6f;
    int analyticOption = 0;
    std::vector<int> ignoreZrmSongList;
    std::vector<int> lives_exchange_prices_coin = {500, 900, 1800};
    std::string newParseUrl;
    std::string newBattleUrl;
    std::string newRankingUrl;
    std::string AmazonDropStop;
    bool isActiveCpro = false;
    bool ENABLE_CLEVERTAP = false;
    std::string CLEVERTAP_ID;
    std::string CLEVERTAP_TOKEN;
    std::string CLEVERTAP_REGION = "sg1";
    int CLEVERTAP_DEBUG_LEVEL = 0;
    int secondsPerLife = 300;
    int idxLeaderBoard = 4;
    bool IS_SHOW_ADS = true;
    bool isShowGMSetting = false;
    int expOverMax = 90;
    int rubyForOnline = 1;
    bool IS_HEAT_MAP = false;
    std::vector<std::string> listRegionOgury = {"US", "GB", "IT", "FR", "ES", "DE", "AE", "SA", "HK",
                                                "PK", "BT", "MV", "NP", "LK", "JP", "KR", "CA"};
    int rubyForLikePage = 20;
    std::string PARSE_DOT_NET_KEY;
    int scoreToDropDiamond = 450;
    int rubyOpenGame = 10;
    bool OPEN_GM = false;
    int valueExpPerScore = 10;
    int maxDiamondPerGame = 5;
    std::vector<int> coinForOnlie = {200, 100, 0, 0};
    std::vector<int> pointForRankBattle = {100, 50, 30, 10};
    std::string onesignal_app_id;
    std::string offerWallPlacement = "DefaultOfferWall";
    std::string ironSourceAppKey;
    std::string ironSourceAppKeyIOS;
    std::vector<std::string> adsFullQueueIOS = {"ironsrc"};
    std::vector<std::string> adsVideoQueueIOS = {"ironsrc"};
    std::vector<std::string> listRegionOguryIOS = {"US", "GB", "IT", "FR", "ES", "DE"};
    std::vector<float> abtestexpValueok = {0.2f, 0.2f, 0.2f};
    std::vector<int> abtestexp = {70, 15, 15};
    std::vector<float> abtestexpValue = {1, 2, 3, 2, 2, 2, 1, 1, 1};
    std::string firebaseName;
    std::string APPSFLYER_DEV_KEY;
    std::string APPSFLYER_DEV_KEY_IOS;
    std::string APPSFLYER_APP_ID;
    int cacheItemClaimedRewardLevel = 1;
    int numRewardAdsForCheckPoint = 0;
    ConfigAdsPhase1 adsConfigP1;
    std::vector<AbtestVersionModel> listAllAbtest_Jun2_hotUpdate;
    std::string oguryApiKey;
    std::vector<std::string> configPopUpSurvay = {"on", "3", "VN"};
    bool OffPopularSongs3 = false;
    int levelShowOnboardingAlbum = 6;
    bool activeRollbackData = false;
    AssetBundleConfig assetBundleConfig;
    bool onCrossInFirstSession = true;
    float maxTileHit = 2;
    bool isActiveConditionIOS = true;
    Halloweenconfig EventPack;
    Halloweenconfig EventPack_Christmas = ChristmasPack();
    bool enable_chorus_moodchange = true;
    PromotionConfig promotionConfig;
    SongSuggestionSurveyConfig surveySuggestionConfig;
    PromotePopularSong promotePopularSong;
    int AmazonDropVersion = 1;
    Section<ABConfigData> configDataABTest;
    Section<GenreConfig> genreConfigStaging;
    Section<ServerConfig> serverParseConfig;
    game::sr_config sr_config;
    Section<SignInWithAppleConfig> signInWithAppleConfig;
    std::string songlist_main;
    std::string theme_ota_url;
    std::string songlist_tutorial;
    std::string Countrycode = "VN";
    bool safe_mode = false;
    bool show_banner = true;
    SongBannerConfig songBannerConfig;
    int revive_package_variant = 0;
    int first_free_revive_count = 1;
    int first_reward_revive_count = 2;
    int revive_package_reward_revive_count = 2;

    // --- answers worked out from the members
    std::vector<std::string> GetLogV2Config() const;           // tags that are logged
    const std::vector<TutorialSongList>& TutSongList() const;  // empty when there is none
    const NewGameplayConfig& MusicalizationConfig() const;     // of the player's test, else of the configuration
    bool ShowSongRewardInBattleResult() const;
    AnalyticsOptions AnalyticOption() const { return AnalyticsOptions::STANDARDIZED; }
    std::vector<AbTestModel>& GetListAllAbtest();          // the current tests
    std::vector<AbTestModel> GetListAllABTestRun() const;  // those whose option is fixed
    bool UseSuperpowered() const { return true; }
    bool UseFacebookLogin() const { return false; }
    std::array<float, 3> GetLongNoteHapticSetting() const;  // intensity, sharpness, interval
    int RevivePackageVariant() const;
    int FreeReviveCount() const { return revive_package ? revive_package->revive_count : 2; }
    int SongFailCount() const { return revive_package ? revive_package->song_fail_count : 2; }
    bool ForReviveUser() const { return revive_package && revive_package->for_revive_user; }
    ReviveUI abReviveUI() const;
    const Section<Layout2020Config>& DiscoveryLayout() const;  // of the content service, where that is used and has one
    FSCommercialBreakType GetFSCommercialBreakType() const {
        return fs_commercial_break_new_ui ? FSCommercialBreakType::NEW : FSCommercialBreakType::OLD;
    }
    void setDirty() { globalConfig.ForgetEvents(); }

    DESCRIBED(GameConfigFirebase, decadeTutorial, artistLimit, songLabelConfig, genre_kwd, demographic_data, KwdConfig,
              sotd_config, ObserveConfig, eventBlacklist2, sqliteDBCleanConfig, INGAME_POPUP, INGAME_POPUP_Test,
              LOCAL_NOTI, LOCAL_NOTI_Test, showXmasSnow2, showXmasHat2, showXmasIntro, surveyConditions,
              remoteLogviewerWhiteList, missionTemplate1, missionTemplate2, rewardTemplate, IconPlayAdsWithoutAdsLabel,
              TutorialFlow, tutorialSongList, isStartSongCard, useEventGateway, showSongRewardInBattleResult,
              showXmasSubscreen, introSongIds, tournamentUrl, maxMultiplier, newGameplayConfig, longNoteHaptic,
              volumeSfx, analyticOption, ignoreZrmSongList, checkversion_config, onlineChallenge, adsVideoQueue,
              coins_exchange_prices, lives_exchange_prices_coin, TotalWaitingAds, newParseUrl, newBattleUrl,
              newShareUrl, newRankingUrl, AmazonDropStop, AmazonSongTag, isActiveCpro, ENABLE_APPFLYER,
              ENABLE_CLEVERTAP, CLEVERTAP_ID, CLEVERTAP_TOKEN, CLEVERTAP_REGION, CLEVERTAP_DEBUG_LEVEL, linkUpdateGame,
              secondsPerLife, adsFullQueue, numNotesStartAnalytic, noteBadPercent, idxLeaderBoard, IS_SHOW_ADS,
              ENABLE_LOG_ANALYTICS, isShowGMSetting, expOverMax, versionCodeForceUpdate, rubyForOnline,
              crossPromotionStore, videoAdsRewardRuby, videoAdsSpecialGiftRuby, FAN_PAGE_URL, coinPerTile, IS_HEAT_MAP,
              adsInterval, listRegionOgury, rubyForLikePage, PARSE_DOT_NET_KEY, scoreToDropDiamond, rubyOpenGame,
              OPEN_GM, valueExpPerScore, startingPriceToContinue, maxDiamondPerGame, maxContinuePerGame, coinForOnlie,
              pointForRankBattle, onesignal_app_id, offerWallPlacement, useOfferWall, limitWatchVideoReward,
              enableDoubleExpMar1, levelShowDoubleExpMar1, timeForDoubleEXPMar1, improveContinue, valueContinue,
              isActiveBoxEvent, isActivePopupEvent, timeStartEvent, timeEndEvent, DailyAdOfferReward, ironSourceAppKey,
              ironSourceAppKeyIOS, adsFullQueueIOS, adsVideoQueueIOS, listRegionOguryIOS, abtestexpValueok, abtestexp,
              abtestexpValue, firebaseName, APPSFLYER_DEV_KEY, APPSFLYER_DEV_KEY_IOS, APPSFLYER_APP_ID,
              countdownTimeContinue, reduceTimeContinue, TIME_WAIT_LOAD_MENU, isContinueByContinueItem,
              cacheItemClaimedRewardLevel, cacheLevelItemRewardShow, coinRewardWhenOffContinueItemInDailyBonus,
              isActiveDailyBonus, activeBestScore, numRewardAdsForCheckPoint, adsConfigP1, layout2020, layout_kwd,
              listAllAbtest, listAllAbtest_2019Jan2, listAllAbtest_Jun2_hotUpdate, loadingScreenConfig,
              isStaticPerfectLine, appleMusicLink, showAppleMusicButton, oguryApiKey, configPopUpSurvay,
              saleSongInChart, listSaleInChart, OffPopularSongs3, levelShowOnboardingAlbum, activeRollbackData,
              adsConfig, forceUpdateConfig, assetBundleConfig, globalConfig, logV2Config, timeNextSongPopular,
              onCrossInFirstSession, maxTileHit, isActiveConditionIOS, termsOfUserLinkIOS, privatePolicesIOS, EventPack,
              EventPack_Christmas, enableStarCrownBar, enable_chorus_moodchange, promotionConfig,
              highValueUserContinueConfig, surveySuggestionConfig, promotePopularSong, AmazonDropVersion,
              configDataABTest, retentionLogDay, defaultConfig, genreConfig, genreConfigStaging, serverParseConfig,
              sr_config, signInWithAppleConfig, requireUpdateConfig, spinoffConfig, variant_info, songlist_main,
              songlist_ota_url, album_ota_url, song_metadata_ota_url, theme_ota_url, songlist_tutorial, Countrycode,
              safe_mode, show_banner, themeShopConfig, songBannerConfig, showCMPPopup, levelShowBottomBar,
              revive_package, revive_tutorial, revive_ui, open_app_ad, ad_song_fail, fs_commercial_break_new_ui,
              fs_progression, restart_revive, rating_pop_up, revive_package_variant, first_free_revive_count,
              first_reward_revive_count, revive_package_reward_revive_count)

private:
    static std::string BuiltInMissions(int list);
    static std::string BuiltInRewards();
    static Halloweenconfig ChristmasPack();

    mutable std::optional<std::vector<TutorialSongList>> tutorialSongs_;
    mutable std::optional<NewGameplayConfig> musicalization_;
    std::vector<AbTestModel> tests_;  // the current ones when the configuration has no list for them
    bool testsGathered_ = false;
};

}  // namespace game
