#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace game {

// Pictures by their address, for those that change under it: avatars and the like. They are kept in memory for the run,
// and on the device only when asked. Requests for one address share one download, and every one is answered: with an
// absent sprite when there is no picture. Unused in the game.
class ResourceLoaderManager : public SingletonOf<ResourceLoaderManager> {
public:
    using SpriteRef = engine::Ref<engine::Sprite>;
    using TextureRef = engine::Ref<engine::Texture>;
    using OnSprite = engine::Delegate<void(SpriteRef)>;

    engine::Task<TextureRef> DownLoadTexture(const std::string& url, int maxRetry = 0, float wait = 0);
    // The whole picture with `keepSize`, otherwise the largest square in its middle.
    engine::Task<SpriteRef> DownloadSprite(std::string url, OnSprite callback = {}, bool keepSize = false);
    // The whole picture. With `cacheLocal` it is kept in the data folder, and later loads read it from there.
    engine::Task<SpriteRef> DownloadSpriteDefault(std::string url, OnSprite callback = {}, bool cacheLocal = false);

    static bool CheckExistCacheFile(const std::string& file);
    static std::string GetPathFileCache(const std::string& file);  // begins with file://

    void RemoveTexture(const std::string& key);
    // Forgets the remembered downloads that are sounds or bundles: the largest, and used only once.
    static void FreeAudioAndAssetBundle();
    void FreeMemory();

private:
    SpriteRef SpriteOf(const std::string& url, TextureRef texture, bool keepSize);
    std::map<std::string, engine::Task<TextureRef>> dicTextureLoader;
    std::map<std::pair<std::string, bool>, SpriteRef> dicSpriteLoader;  // by address, and whether it is whole
};

}  // namespace game
