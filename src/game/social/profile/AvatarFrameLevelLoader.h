#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// Avatars, flags and the frames of levels, for code that has no image to show them on. Frames that are not built in
// are downloaded and kept in the sprite cache.
struct ResourcesManager {
    using SpriteRef = engine::Ref<engine::Sprite>;
    using OnComplete = engine::Delegate<void(SpriteRef)>;
    using OnError = engine::Delegate<void(const std::string&)>;

    static SpriteRef GetAvatar(const std::string& avatarId);        // null for one that has to be fetched
    static SpriteRef GetCountryFlag(const std::string& country);    // a neutral flag for an unknown country
    static SpriteRef GetLanguageFlag(const std::string& language);  // a neutral flag for an unknown language
    static SpriteRef GetDefaultAvatarFrame();
    static SpriteRef GetCachedAvatarFrame(int level);  // null until it is built in or was loaded
    static void LoadAvatarFrame(int level, OnComplete onComplete = {}, OnError onError = {});
    static engine::Task<> LoadSpriteUrl(std::string url, OnComplete onComplete, OnError onError);
};

// Shows the avatar frame of a level. In a season with frames of its own it leaves the image alone.
class AvatarFrameLevelLoader : public engine::Component {
public:
    engine::Ref<engine::Image> imageComponent;  // when it is not set, the image of the same object

    void LoadSprite(int level);
    void LoadDefaultSprite();
    static bool IsSeasonalUIEnabled();
    DESCRIBED(AvatarFrameLevelLoader, imageComponent, LoadSprite)

private:
    bool CanShow();
    int level_ = 0;  // the level that was asked for last; a frame that arrives late for another one is dropped
};

}  // namespace game
