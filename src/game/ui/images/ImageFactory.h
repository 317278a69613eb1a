#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/math/Math.h"
#include "engine/time/Task.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace game {

// The cache of sprites made from pictures that were loaded while the game runs: each is made once, shared by all who
// show it, and owned here together with its texture. An id is whatever its callers agree on, mostly the address.
struct ImageFactory {
    using SpriteRef = engine::Ref<engine::Sprite>;
    static constexpr engine::Vec2 centerPoint{0.5f, 0.5f};

    // A web picture, through the web cache and this one. Over at once when it is here; absent when it cannot be had.
    static engine::Task<SpriteRef> Load(std::string url);

    // A sprite of the resources. It is kept until ClearTextureData, like those from the web.
    static SpriteRef LoadBuiltIn(const std::string& path);

    static bool Contains(const std::string& id);
    static SpriteRef GetWithoutCheck(const std::string& id);  // throws when there is none
    // The one that is kept, or a new one of this texture.
    static SpriteRef TryGetSprite(const std::string& id, engine::Texture& texture, engine::Vec2 pivot = centerPoint);
    static SpriteRef CreateWithoutCheck(const std::string& id, engine::Texture& texture,
                                        engine::Vec2 pivot = centerPoint);
    // Like TryGetSprite, for a texture that nobody else has. Of two loads of one picture the slower one's goes.
    static SpriteRef Adopt(const std::string& id, engine::Texture& texture);
    // A new sprite that is not kept here: it belongs to the caller. `border`: left, bottom, right, top.
    static SpriteRef CreateSprite(engine::Texture& texture, engine::Vec2 pivot = centerPoint,
                                  engine::Vec4 border = engine::Vec4(0));

    static void Remove(const std::string& id);
    static void FlushMemory();  // called between two screens, as each loads again what it shows
    static void ClearTextureData();

    // Covers of the content service that somebody is fetching, by their song's id there.
    static bool IsLoadingZrmCover(const std::string& id);
    static void AddToLoadingZrm(const std::string& id);
    static void AddLoadingCallback(const std::string& id, engine::Delegate<void()> callback);
    static void RemoveLoadingZrm(const std::string& id);  // calls those who waited
};

}  // namespace game
