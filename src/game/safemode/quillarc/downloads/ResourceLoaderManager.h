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

    // The sprite is the square in the picture's middle, or with `keepSize` the whole picture.
    void DownloadSprite(const std::string& url, OnSprite callback = nullptr, bool keepSize = false);
    // The whole picture; with `cacheLocal` it is kept as a file in the data folder.
    void DownloadSpriteDefault(const std::string& url, OnSprite callback = nullptr, bool cacheLocal = false);
    // Only with `needRetry` is anybody told of a failure.
    void DownLoadTexture(const std::string& url, std::function<void(TextureRef)> callback = nullptr,
                         std::function<void()> error = nullptr, bool needRetry = false, int maxRetry = 0,
                         float wait = 0);

    const std::map<std::string, WWWRef>& GetLoader() const { return dicResourceLoader; }
    WWWRef GetWWW(const std::string& url) const;           // only a finished download without an error; else null
    void AddWWW(const std::string& key, const WWWRef& w);  // ignores a failed download
    void ClearWWW(const std::string& url) { dicResourceLoader.erase(url); }
    void DisposeWWW(const std::string& url, const WWWRef& w);
    void FreeAudioAndAssetBundle();
    void FreeMemory();
    void RemoveTexture(const std::string& key);

    static void SaveToLocalCacheFile(const engine::Texture& texture, const std::string& file);
    static bool CheckExistCacheFile(const std::string& file);
    static std::string GetPathFileCache(const std::string& file);  // file:// address of the cached file

private:
    void Answer(const std::string& url, SpriteRef sprite);
    std::map<std::string, WWWRef> dicResourceLoader;
    std::map<std::string, TextureRef> dicTextureLoader;
    std::map<std::string, SpriteRef> dicSpriteLoader;
    std::map<std::string, std::vector<OnSprite>> dicWait;  // for a picture that is on its way
};

}  // namespace game::quillarc
