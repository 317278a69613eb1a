#pragma once
// Which themes there are and when they are used.
#include "game/config/features/IFeatureConfig.h"
#include "game/config/features/ThemeId.h"

namespace game {

struct DarkThemeConfig {
    std::vector<std::string> Themes;
    DESCRIBED(DarkThemeConfig, Themes)
};

struct ExcludedThemesConfig {
    std::vector<std::string> ExcludedThemeIds;
    bool IsThemeExcluded(std::string_view themeId) const { return ContainsTheme(ExcludedThemeIds, themeId); }
    std::vector<std::string> FilterExcludedThemes(const std::vector<std::string>& themeIds) const;
    DESCRIBED(ExcludedThemesConfig, ExcludedThemeIds)
};

struct ForcedThemeConfig {
    std::map<std::string, std::string> ForcedSongs;  // song id to theme id
    // The theme to play the song in: the current one unless another is forced.
    std::string TryGetForcedTheme(const std::string& songID, const std::string& currentThemeID) const;
    DESCRIBED(ForcedThemeConfig, ForcedSongs)
};

struct DefaultThemeSwitchConfig {
    std::string DefaultTheme = "DEFAULT";
    DESCRIBED(DefaultThemeSwitchConfig, (DefaultTheme, "default_theme"))
};

struct OtaThemeInfo {
    std::string ThemeID;
    std::string TemplateID;
    std::string ThemeCoverURL;
    DESCRIBED(OtaThemeInfo, (ThemeID, "themeID"), (TemplateID, "templateID"), (ThemeCoverURL, "themeCoverURL"))
};
struct ThemeOtaConfig {
    bool IsOverridingThemeShop = false;
    std::string Version;  // the version of the catalogue
    std::vector<OtaThemeInfo> OtaThemes;
    DESCRIBED(ThemeOtaConfig, (IsOverridingThemeShop, "isOverridingThemeShop"), Version, (OtaThemes, "otaThemes"))
};
struct ThemeVersionConfig {
    std::string Version;
    DESCRIBED(ThemeVersionConfig, Version)
};

struct NewThemeUnlockConfig {
    std::string UnlockThemeId;
    int SongStartThreshold = 0;
    float HoldDuration = 0;
    DESCRIBED(NewThemeUnlockConfig, (UnlockThemeId, "unlock_theme_id"), (SongStartThreshold, "song_start_threshold"),
              (HoldDuration, "hold_duration"))
};

struct CustomAssetVersionConfig {
    bool UseNewCustomAsset = true;
    DESCRIBED(CustomAssetVersionConfig, (UseNewCustomAsset, "use_new_custom_asset"))
};

}  // namespace game
