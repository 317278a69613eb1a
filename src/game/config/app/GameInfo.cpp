/*
 * Turns the configured paths and settings into what the game uses: pictures, sound, avatar sets,
 * the theme and the identifiers of services. Pictures and sound go through one loader that
 * tolerates a blank path, while identifiers are read from the settings at each call. Where a
 * choice was left open, the methods for avatars and themes work out a substitute.
 */
#include "game/config/app/GameInfo.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "engine/sound/Clip.h"
#include "game/config/app/GameConst.h"

namespace game {
namespace {

template <class T>
engine::Ref<T> LoadWhenSet(const std::string& path) {
    // A blank path gives an empty reference without asking the assets, so callers must test the
    // result before use.
    return path.empty() ? engine::Ref<T>() : engine::TheAssets().Load<T>(path);
}
std::string Setting(std::string_view name) { return engine::TheSettings().Text(name); }

}  // namespace

// std::stoi throws on a text without a leading number, so a bad build number stops the
// construction.
GameInfo::GameInfo() : Version(GameConst::VERSION), BuildNumber(std::stoi(GameConst::BUILD_NUMBER)) {}

engine::Ref<engine::Sprite> GameInfo::DefaultSongCover() const {
    return LoadWhenSet<engine::Sprite>(defaultSongCover_);
}
engine::Ref<engine::Sprite> GameInfo::BackgroundDefaultSprite() const {
    return LoadWhenSet<engine::Sprite>(background_);
}
engine::Ref<engine::Sprite> GameInfo::LogoSprite() const { return LoadWhenSet<engine::Sprite>(logo_); }
engine::Ref<engine::Sprite> GameInfo::SplashLogoSprite() const { return LoadWhenSet<engine::Sprite>(splashLogo_); }
engine::Ref<engine::Sprite> GameInfo::SplashBackgroundSprite() const {
    return LoadWhenSet<engine::Sprite>(splashBackground_);
}
engine::Ref<engine::Clip> GameInfo::IdleBGM() const { return LoadWhenSet<engine::Clip>(idleBGM_); }

UserAvatarSet GameInfo::AvatarSet() const {
    // The value-initialised set, whose number is 0, counts as not chosen and is replaced by
    // Default.
    return avatarSet_ == UserAvatarSet{} ? UserAvatarSet::Default : avatarSet_;
}
std::vector<UserAvatarSet> GameInfo::ListAvatarSets() const {
    std::vector<UserAvatarSet> sets;
    for (const auto& [set, data] : listAvatarSets_) sets.push_back(set);
    // Keeps the result from being empty, so callers may take the first entry.
    if (sets.empty()) sets.push_back(AvatarSet());
    return sets;
}

std::string GameInfo::DefaultTheme() const {
    std::string theme = defaultTheme_;
    if (!theme.empty()) return theme;
    for (const auto& [id, isHere] : CachedThemesInfo) {
        // The loop does not stop at a hit, so the last theme present wins: with a and c here but
        // not b, the result is c. With none here it stays empty.
        if (isHere) theme = id;
    }
    return theme;
}

std::string GameInfo::IronSourceAppKey() const { return Setting("ads.app_key"); }
std::string GameInfo::IronSourceInterstitialAdUnitId() const { return Setting("ads.interstitial_unit"); }
std::string GameInfo::IronSourceRewardedAdUnitId() const { return Setting("ads.rewarded_unit"); }
std::string GameInfo::AppsFlyerAppId() const { return Setting("attribution.app_id"); }
std::string GameInfo::AppsFlyerDevKey() const { return Setting("attribution.key"); }
std::string GameInfo::AppOpenAdKey() const { return Setting("ads.app_open_unit"); }
std::string GameInfo::InterstitialAdKey() const { return Setting("ads.image_unit"); }
MaxAdInfo GameInfo::MaxAdInfo() const {
    // The values fill the struct by position, so this order must follow its members.
    return {Setting("ads.max.interstitial"), Setting("ads.max.rewarded"), Setting("ads.max.banner"),
            Setting("ads.max.app_open")};
}
std::string GameInfo::AppHarbrIOSPolicyKey() const { return Setting("ads.policy.ios"); }
std::string GameInfo::AppHarbrAndroidPolicyKey() const { return Setting("ads.policy.android"); }
std::string GameInfo::FacebookAppID() const { return Setting("social.app_id"); }
std::string GameInfo::FacebookClientToken() const { return Setting("social.client_token"); }

}  // namespace game
