#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/config/remote/AdSettings.h"
#include "game/config/remote/ByVersion.h"
#include "game/config/remote/PlaySettings.h"
#include "game/config/remote/Section.h"

namespace game {

struct Continue2ButtonConfig;
struct IDFAConfig;
struct PromoteAlbumConfig;
struct TileConfig;

struct DefaultConfig {
    std::string enable_haptic_tile = "None";
    EndLoopBonusConfig endLoopBonusConfig;
    ShowFullAdsUniqueSongConfig showFullAdsUniqueSongConfig;
    std::string new_online_song_url;
    Section<std::vector<PromoteAlbumConfig>> promoteAlbumConfigList;
    AdsIntervalConfig adsIntervalConfig;
    Section<Continue2ButtonConfig> continue2ButtonConfig;
    Section<TileConfig> tileConfig;
    std::string APPSFLYER_DEV_KEY_ANDROID;
    std::string APPSFLYER_PACKAGE_NAME;
    float speedMoveText = -50;
    float timeDelayRunText = 2;
    bool removeAllCurrency = false;

    // --- read by older versions of the game
    std::string online_pool_song_url;
    BoolConfigByVersion useSuperpowered;
    BoolConfigByVersion useFacebookLogin;
    std::string APPSFLYER_DEV_KEY_IOS;
    std::string APPSFLYER_APP_ID;
    bool ActiveMoreGame = true;
    Section<IDFAConfig> idfaConfig;
    std::string access_key_ranking;
    float abDisplayOffsetAboveSongCard = 0;
    IntConfigByVersion analyticOptConfig;
    bool logFullAdsStuck = false;
    int maxReportBR = 3;

    HapticTypeConfig hapticTileType = HapticTypeConfig::None;  // what enable_haptic_tile names
    void AfterReading();

    DESCRIBED(DefaultConfig, enable_haptic_tile, endLoopBonusConfig, showFullAdsUniqueSongConfig, online_pool_song_url,
              new_online_song_url, useSuperpowered, useFacebookLogin, promoteAlbumConfigList, adsIntervalConfig,
              continue2ButtonConfig, tileConfig, APPSFLYER_DEV_KEY_ANDROID, APPSFLYER_DEV_KEY_IOS, APPSFLYER_APP_ID,
              APPSFLYER_PACKAGE_NAME, speedMoveText, timeDelayRunText, ActiveMoreGame, idfaConfig, access_key_ranking,
              abDisplayOffsetAboveSongCard, analyticOptConfig, logFullAdsStuck, removeAllCurrency, maxReportBR)
};

}  // namespace game
