#pragma once
#include "game/safemode/quillarc/downloads/DownloadFileUtil.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace game::quillarc {

// Pictures by their address, kept in memory until they are freed, and finished downloads of any kind. Requests for one
// picture share a download; each of them is answered, with no sprite when there is no picture.
class ResourceLoaderManager : public Singleton<ResourceLoaderManager> {
public:
    using SpriteRef = engine::Ref<engine::Sprite>;
    using TextureRef = engine::Ref<engine::Texture>;
    using OnSprite = std::function<void(SpriteRef)>;

    // The square in its middle, or with `keepSize` all of it.
    void DownloadSprite(const std::string& url, OnSprite callback = nullptr, bool keepSize = false);
    // All of it; with `cacheLocal` from a file in the data folder from the second time on.
    void DownloadSpriteDefault(const std::string& url, OnSprite callback = nullptr, bool cacheLocal = false);
    // Only with `needRetry` is anybody told of a failure.
    void DownLoadTexture(const std::string& url, std::function<void(TextureRef)> callback = nullptr,
                         std::function<void()> error = nullptr, bool needRetry = false, int maxRetry = 0,
                         float wait = 0);

    const std::map<std::string, WWWRef>& GetLoader() const { return dicResourceLoader; }
    WWWRef GetWWW(const std::string& url) const;           // a finished one without an error, or null
    void AddWWW(const std::string& key, const WWWRef& w);  // one with an error is not kept
    void ClearWWW(const std::string& url) { dicResourceLoader.erase(url); }
    void DisposeWWW(const std::string& url, const WWWRef& w);
    void FreeAudioAndAssetBundle();
    void FreeMemory();
    void RemoveTexture(const std::string& key);

    static void SaveToLocalCacheFile(const engine::Texture& texture, const std::string& file);
    static bool CheckExistCacheFile(const std::string& file);
    static std::string GetPathFileCache(const std::string& file);  // as an address

private:
    void Answer(const std::string& url, SpriteRef sprite);
    std::map<std::string, WWWRef> dicResourceLoader;
    std::map<std::string, TextureRef> dicTextureLoader;
    std::map<std::string, SpriteRef> dicSpriteLoader;
    std::map<std::string, std::vector<OnSprite>> dicWait;  // for a picture that is on its way
};

}  // namespace game::quillarc
