/*
 * Finds sprites for avatars, flags and level frames, and puts the frame of a level on an image.
 * Pictures that came with the game are tried first; a frame found neither there nor in
 * ImageFactory is downloaded, with its URL as the cache key. LoadSprite shows the default frame at
 * once and swaps in the wanted one when the callback brings it, which can be immediately or much
 * later.
 */
#include "game/social/profile/AvatarFrameLevelLoader.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "game/assets/Resources2.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/images/ImageFactory.h"
#include "platform/addressables/Addressables.h"

namespace game {
namespace {

using SpriteRef = ResourcesManager::SpriteRef;

constexpr const char* AVATAR_FRAME = "Sprites/avatar_frame";

constexpr const char* kUnknownFlag = "pictures/marks/flag-unknown";

SpriteRef BuiltIn(const std::string& name) {
    return engine::TheAssets().File(name, ".png").empty() ? nullptr : engine::TheAssets().Load<engine::Sprite>(name);
}

// A picture that came with the game, by its address in the catalogue of assets.
SpriteRef Listed(const std::string& address, std::string_view label) {
    // Entries that live in a bundle are passed over even when the address matches, so such an
    // avatar gives null.
    for (const platform::ResourceLocation& location : platform::TheAddressables().Locate(std::string(label))) {
        if (location.address == address && !location.bundle) return BuiltIn(location.path);
    }
    return nullptr;
}

SpriteRef BuiltInFrame(int level) {
    constexpr int kLast = 30;  // higher levels keep this frame
    // Level 0 gives lv1, 12 gives lv12 and 45 gives lv30.
    return BuiltIn(fmt::format("{}/lv{}", AVATAR_FRAME, std::clamp(level, 1, kLast)));
}

std::string FrameUrl(int level) {
    return fmt::format("https://{}/{}/lv{}.png", engine::TheSettings().Text("social.frames.host"), AVATAR_FRAME, level);
}

}  // namespace

// Another set may have a face of its own for the same id.
SpriteRef ResourcesManager::GetAvatar(const std::string& avatarId) {
    // Only the first active set counts, and front() needs the list to hold at least one.
    const bool isOwnSetFirst = AddressableAssetsDatabase::GetActiveAvatarSets().front() == UserAvatarSet::Default;
    return isOwnSetFirst ? Listed(avatarId, "Avatars") : nullptr;
}

SpriteRef ResourcesManager::GetCountryFlag(const std::string& country) {
    const SpriteRef flag = Listed(engine::ToLower(country), "CountryFlags");
    return flag ? flag : BuiltIn(kUnknownFlag);
}

SpriteRef ResourcesManager::GetLanguageFlag(const std::string& language) {
    const SpriteRef flag = Listed(language, "LanguageFlags");
    return flag ? flag : BuiltIn(kUnknownFlag);
}

SpriteRef ResourcesManager::GetDefaultAvatarFrame() { return BuiltInFrame(1); }

SpriteRef ResourcesManager::GetCachedAvatarFrame(int level) {
    if (const SpriteRef frame = BuiltInFrame(level)) return frame;
    const std::string url = FrameUrl(level);
    return ImageFactory::Contains(url) ? ImageFactory::GetWithoutCheck(url) : nullptr;
}

void ResourcesManager::LoadAvatarFrame(int level, OnComplete onComplete, OnError onError) {
    const SpriteRef frame = GetCachedAvatarFrame(level);
    // The download is not awaited: its outcome comes only through the callbacks. A frame at hand
    // is delivered before this call returns.
    if (!frame) LoadSpriteUrl(FrameUrl(level), std::move(onComplete), std::move(onError));
    else if (onComplete) onComplete(frame);
}

engine::Task<> ResourcesManager::LoadSpriteUrl(std::string url, OnComplete onComplete, OnError onError) {
    if (!ImageFactory::Contains(url)) {
        const Resources2::LoadedTexture loaded = co_await Resources2::Load_WebCache(url);
        // An error is reported but does not end the call; a missing texture does, and then
        // onComplete is not called.
        if (!loaded.error.empty()) {
            if (onError) onError(loaded.error);
            LogV2::LogWarning("[ResourcesManager] Load sprite error: " + loaded.error + "\n url:" + url);
        }
        if (!loaded.texture) co_return;
        ImageFactory::TryGetSprite(url, *loaded.texture);
    }
    if (onComplete) onComplete(ImageFactory::GetWithoutCheck(url));
}

bool AvatarFrameLevelLoader::IsSeasonalUIEnabled() {
    const auto& season = Singleton::FeatureConfig().SeasonalUIConfig;
    return season.IsEnabled() && season.Config().EnableAvatarFrame;
}

// The season is checked first, so no image is looked for while seasonal frames are in use. An
// image found once is kept in imageComponent.
bool AvatarFrameLevelLoader::CanShow() {
    if (IsSeasonalUIEnabled()) return false;
    if (!imageComponent) imageComponent = Owner().Get<engine::Image>();
    if (!imageComponent) LogV2::LogError("Image component not assigned!");
    return static_cast<bool>(imageComponent);
}

void AvatarFrameLevelLoader::LoadSprite(int level) {
    if (!CanShow()) return;
    // This resets level_ to 0, so level_ is set after it, and before LoadAvatarFrame, whose
    // callback may run at once and would drop the frame if it still found 0.
    LoadDefaultSprite();
    level_ = level;
    ResourcesManager::LoadAvatarFrame(level, {*this, [this, level](SpriteRef frame) {
                                                  // With 12 asked for and then 20, a late frame 12
                                                  // finds level_ at 20. CanShow is asked again because
                                                  // a season may have begun during the download.
                                                  if (level == level_ && CanShow()) imageComponent->sprite = frame;
                                              }});
}

void AvatarFrameLevelLoader::LoadDefaultSprite() {
    if (!CanShow()) return;
    // No longer matches a frame still on its way, which would otherwise replace the default one.
    level_ = 0;
    if (const SpriteRef frame = ResourcesManager::GetDefaultAvatarFrame()) imageComponent->sprite = frame;
    else LogV2::LogError("Sprites/avatar_frame/lv1.png not found");
}

}  // namespace game
