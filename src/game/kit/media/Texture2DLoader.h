#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Task.h"

namespace engine {
class Texture;
}

namespace game {

class IFileUtility;
class ITextureImportSetting;

// Loads pictures by their URL and keeps them twice: as textures, which it owns, and as files, which never expire.
// Loads of one URL that overlap get the same texture. Unused in the game.
class Texture2DLoader {
public:
    using Settings = engine::Ref<ITextureImportSetting>;

    explicit Texture2DLoader(IFileUtility& fileUtils) : _fileUtils(fileUtils) {}
    Texture2DLoader(const Texture2DLoader&) = delete;
    ~Texture2DLoader();

    // Null when no picture came. A texture that is in memory stays as it is, whatever the settings.
    engine::Task<engine::Ref<engine::Texture>> LoadTextureAsync(std::string url, Settings importSettings = {},
                                                                const engine::CancelToken& token = {});
    bool IsCached(const std::string& url) const;  // as a file
    void ClearMemoryCache();
    void ClearFilesCache();

private:
    engine::Task<engine::Ref<engine::Texture>> Load(std::string url, Settings importSettings,
                                                    engine::CancelSource abort, engine::CancelToken life);
    engine::Ref<engine::Texture> InMemory(const std::string& url) const;
    void SaveToLocalCache(const std::string& url, const std::string& file) const;
    std::string GetCacheFilePath(const std::string& url) const;

    IFileUtility& _fileUtils;
    std::map<std::string, engine::Ref<engine::Texture>> _memoryCache;
    engine::CancelSource life_;
};

}  // namespace game
