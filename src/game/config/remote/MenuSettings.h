#pragma once
// Parts of the remote game configuration that steer menus, popups and promotions.
#include "engine/base/types/Type.h"

namespace game {

struct LoadingIconConfig {
    std::string label;
    std::string imageUrl;
    DESCRIBED(LoadingIconConfig, label, imageUrl)
};
struct LoadingScreenConfig {
    std::vector<LoadingIconConfig> icons;
    DESCRIBED(LoadingScreenConfig, icons)
};

struct ForceUpdateConfig {
    bool isForceLogin = false;
    std::int64_t versionCodeForce = 0;
    bool canCloseLogin = true;
    bool canCloseForceUpdate = true;
    std::string exceptBundleId;
    int timesSongPlayedShowPopup = 3;
    static std::string LinkUpdateGame();  // the store's page of this game
    DESCRIBED(ForceUpdateConfig, isForceLogin, versionCodeForce, canCloseLogin, canCloseForceUpdate, exceptBundleId,
              timesSongPlayedShowPopup)
};

enum class TypeSelectionThemeV2Data : int { DEFAULT = 0, REWARDED = 1 };
DESCRIBED_ENUM(TypeSelectionThemeV2Data, DEFAULT, REWARDED)
struct SelectionThemeV2Data {
    TypeSelectionThemeV2Data type = TypeSelectionThemeV2Data::DEFAULT;
    std::string name;
    DESCRIBED(SelectionThemeV2Data, type, name)
};
struct SelectionThemeV2Config {
    int songStartX = 0;  // songs started until a theme may be chosen
    int levelX = -1;     // the level that opens the choice when songStartX is -1
    std::vector<SelectionThemeV2Data> listTheme;
    std::shared_ptr<SelectionThemeV2Data> themePlayed;
    DESCRIBED(SelectionThemeV2Config, songStartX, levelX, listTheme, themePlayed)
};
struct ThemeShopConfig {
    bool themeShopEnable = true;
    bool useTapToStartTile = false;
    DESCRIBED(ThemeShopConfig, themeShopEnable, useTapToStartTile)
};

struct VariantInfoConfig {
    std::string VariantName;
    int Variant = 0;
    DESCRIBED(VariantInfoConfig, (VariantName, "variant_name"), (Variant, "variant"))
};
struct GameSpinoffConfig {
    int ISAdsInterval = 15;  // least seconds between two interstitial ads
    bool me_start15_ads = true;
    std::vector<int> tutorialsongIds;
    float limitTimePush = 0.15f;
    bool backToResultScreenWhenTimeOutEndlessMode = true;
    std::vector<std::string> countryEnableBannerDay0;
    bool CheckCountryShowBannerDay0(std::string_view countryCode) const;
    DESCRIBED(GameSpinoffConfig, ISAdsInterval, me_start15_ads, tutorialsongIds, limitTimePush,
              backToResultScreenWhenTimeOutEndlessMode, countryEnableBannerDay0)
};
struct SongBannerConfig {
    bool enable = false;
    std::string tabName;
    DESCRIBED(SongBannerConfig, enable, tabName)
};

struct AssetBundleConfig {
    bool loadSongAndThemeInParallel = true;
    bool preloadDefaultTheme = true;
    bool preloadManifest = true;
    float manifestTimeout = 5;
    bool delayLoadAlbumImage = true;
    bool lowerAlbumImagePriority = true;
    DESCRIBED(AssetBundleConfig, loadSongAndThemeInParallel, preloadDefaultTheme, preloadManifest, manifestTimeout,
              delayLoadAlbumImage, lowerAlbumImagePriority)
};

struct EventPackItem {
    std::string ItemType;
    int Value = 0;
    bool Consumable = false;
    DESCRIBED(EventPackItem, ItemType, Value, Consumable)
};
struct Halloweenconfig {
    bool IsShow = false;
    int TimesSongPlayedShowPopup = 3;
    std::vector<EventPackItem> Data;
    DESCRIBED(Halloweenconfig, IsShow, TimesSongPlayedShowPopup, Data)
};
struct PromotionConfig {
    struct Popup {
        std::string id;
        int count = 0;
        DESCRIBED(Popup, id, count)
    };
    bool isActive = false;
    std::vector<Popup> data;
    DESCRIBED(PromotionConfig, isActive, data)
};
struct SongSuggestionSurveyConfig {
    bool enable = true;
    bool must_show = true;
    int song_start = 5;
    std::string title1;
    std::string title2;
    std::vector<std::string> option1;
    std::vector<std::string> option2;
    DESCRIBED(SongSuggestionSurveyConfig, enable, must_show, song_start, title1, title2, option1, option2)
};
struct PromotePopularSong {
    bool isActive = false;
    std::string path;
    std::string colorText = "#39FF92FF";
    int idSongPack = 10;
    DESCRIBED(PromotePopularSong, isActive, path, colorText, idSongPack)
};
struct sr_config {
    int minArtistSelect = 0;
    int maxArtistSelect = 0;
    int minGenreSelect = 0;
    int maxGenreSelect = 0;
    int isBlockLevelUp = 0;
    int NumberArtistDefault = 0;
    int MaxArtistExpand = 0;
    int TutResult = 0;
    float TutResultTimer = 15;
    int NumberDaysFreeDailyMix = 2;
    int NotiDay = 0;
    int totalUnlockSongs = 3;
    int totalLockSongs = 2;
    DESCRIBED(sr_config, minArtistSelect, maxArtistSelect, minGenreSelect, maxGenreSelect, isBlockLevelUp,
              NumberArtistDefault, MaxArtistExpand, TutResult, TutResultTimer, NumberDaysFreeDailyMix, NotiDay,
              totalUnlockSongs, totalLockSongs)
};

}  // namespace game
