#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// The table of built-in sprites that are found by an id or by their name: so/CachingSpriteAsset.
class CachingSpriteAsset : public engine::Asset {
public:
    struct SpriteCaching {
        std::string guid;
        engine::Ref<engine::Sprite> sprite;
        DESCRIBED(SpriteCaching, guid, sprite)
    };
    std::vector<SpriteCaching> listSprite;

    static CachingSpriteAsset* Api();  // null when the game has none
    engine::Ref<engine::Sprite> GetSprite(const std::string& guid) const;
    DESCRIBED(CachingSpriteAsset, listSprite)

private:
    void OnEnabled() override;
    std::map<std::string, engine::Ref<engine::Sprite>> map;
};

// Shows a sprite of the table CachingSpriteAsset.
class LoadCachingAssetImage : public engine::Component {
public:
    std::string guid;
    engine::Ref<engine::Image> img;
    void LoadSprite();
    void RevertSprite() { LoadSprite(); }
    DESCRIBED(LoadCachingAssetImage, guid, img, LoadSprite, RevertSprite)

private:
    void OnFirstFrame() override { LoadSprite(); }
};

}  // namespace game
