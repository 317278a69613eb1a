#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Asset.h"
#include "game/config/features/ScreenFeatures.h"

namespace engine {
class Clip;
class Sprite;
}  // namespace engine

namespace game {

enum class OffloadFeatureType : int {
    None = 0,
    LoadingScreenVFX = 1,
    ActionPhaseVFX = 2,
    StartNoteExplosionVFX = 3,
    OnboardingHintUIX = 4,
    ProgressiveMoodVFX = 5,
};
DESCRIBED_ENUM(OffloadFeatureType, None, LoadingScreenVFX, ActionPhaseVFX, StartNoteExplosionVFX, OnboardingHintUIX,
               ProgressiveMoodVFX)

struct MaxAdInfo {
    std::string InterstitialAdUnitId, RewardedAdUnitId, BannerAdUnitId, AppOpenAdUnitId;
};

struct AvatarSetData {
    std::string Prefix;  // of the addresses of the set's avatars
    DESCRIBED(AvatarSetData, Prefix)
};

// What this build of the game is: its name, addresses, pictures and defaults (resources/config/GameInfo.json). Keys of
// outside services are settings, asked for here by those who need them.
class GameInfo : public engine::Asset {
public:
    GameInfo();

    std::string BundleId;
    std::string ProductName;
    std::string Version;  // this and the next: GameConst has them
    int BuildNumber = 0;

    std::string AppStoreUrl;
    std::string PrivacyUrl;
    std::string TermOfServiceUrl;
    bool ForceRemoteConfig = true;  // no start without remote configuration

    // --- pictures and sounds, by their path; loaded when they are asked for
    engine::Ref<engine::Sprite> DefaultSongCover() const;
    engine::Ref<engine::Sprite> BackgroundDefaultSprite() const;
    float BgDefaultAlpha = 0.1f;
    engine::Ref<engine::Sprite> LogoSprite() const;
    engine::Ref<engine::Sprite> SplashLogoSprite() const;
    engine::Ref<engine::Sprite> SplashBackgroundSprite() const;
    engine::Ref<engine::Clip> IdleBGM() const;
    bool ShowLogo = false;
    bool ShowEngineLogo = false;

    // --- songs: built-in sheets, and where newer ones are
    std::string MainSongListName;
    std::string MainSongListUrl;
    std::string AlbumName;
    std::string AlbumUrl;
    bool UseSquareSongCover = false;

    // --- avatars
    UserAvatarSet AvatarSet() const;
    std::vector<UserAvatarSet> ListAvatarSets() const;
    const engine::OrderedMap<UserAvatarSet, AvatarSetData>& AvatarSetTable() const { return listAvatarSets_; }

    // --- downloads
    std::string AssetBundleDomainName;
    std::string AssetBundleOverridePath;
    std::map<OffloadFeatureType, std::uint8_t> OffloadInclusionTable;  // which of them this build has

    // --- themes: those that need no download
    engine::OrderedMap<std::string, bool> CachedThemesInfo;
    // The one chosen at the start, else the last that needs no download; empty when there is none.
    std::string DefaultTheme() const;
    void SetDefaultTheme(std::string id) { defaultTheme_ = std::move(id); }

    // --- outside services
    std::string ProfileLeaderboardId;
    bool IsAdMobTestModeEnabled = false;
    std::string FacebookAppName;
    bool FacebookAutoLogAppEvents = false;
    std::string IronSourceAppKey() const;
    std::string IronSourceInterstitialAdUnitId() const;
    std::string IronSourceRewardedAdUnitId() const;
    std::string AppsFlyerAppId() const;
    std::string AppsFlyerDevKey() const;
    std::string AppOpenAdKey() const;
    std::string InterstitialAdKey() const;
    game::MaxAdInfo MaxAdInfo() const;
    std::string AppHarbrIOSPolicyKey() const;
    std::string AppHarbrAndroidPolicyKey() const;
    std::string FacebookAppID() const;
    std::string FacebookClientToken() const;

    bool ShowFPSCounter = false;

    DESCRIBED(GameInfo, BundleId, ProductName, AppStoreUrl, PrivacyUrl, TermOfServiceUrl, ForceRemoteConfig,
              (defaultSongCover_, "DefaultSongCover"), (background_, "BackgroundDefaultSprite"), BgDefaultAlpha,
              (logo_, "LogoSprite"), (splashLogo_, "SplashLogoSprite"), (splashBackground_, "SplashBackgroundSprite"),
              (idleBGM_, "IdleBGM"), ShowLogo, ShowEngineLogo, MainSongListName, MainSongListUrl, AlbumName, AlbumUrl,
              UseSquareSongCover, (avatarSet_, "AvatarSet"), (listAvatarSets_, "ListAvatarSets"), AssetBundleDomainName,
              AssetBundleOverridePath, OffloadInclusionTable, CachedThemesInfo, ProfileLeaderboardId,
              IsAdMobTestModeEnabled, FacebookAppName, FacebookAutoLogAppEvents, ShowFPSCounter)

private:
    std::string defaultSongCover_, background_, logo_, splashLogo_, splashBackground_, idleBGM_;
    UserAvatarSet avatarSet_ = UserAvatarSet::Default;
    engine::OrderedMap<UserAvatarSet, AvatarSetData> listAvatarSets_;
    std::string defaultTheme_;
};

}  // namespace game
