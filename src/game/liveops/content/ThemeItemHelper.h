#pragma once
#include "engine/scene/Asset.h"
#include "engine/time/Task.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// Where the icons of themes are found: resources/ThemeIconConfig.json.
class ThemeIconConfig : public engine::Asset {
public:
    std::string cdnPrefix;  // ends with a slash
    std::vector<std::string> extensionOrder = {".jpg", ".png", ".jpeg"};
    bool iconsHaveAlpha = false;
    DESCRIBED(ThemeIconConfig, cdnPrefix, (extensionOrder, Mark::Replaced), iconsHaveAlpha)
};

// The icons of themes by id, in any case: from the server, else from their copies in the data folder.
struct ThemeItemHelper {
    using Icon = engine::Ref<engine::Sprite>;

    static engine::Task<Icon> LoadThemeIconAsync(std::string_view themeID);  // absent when there is none
    // The game's own icon for the theme, or else the server's.
    static engine::Task<Icon> FindThemeIconAsync(std::string themeID);
    static engine::Task<> LoadCoverManual(std::string themeID,
                                          engine::Delegate<void(Icon)> onComplete);  // called only with one
    static void Release(std::string_view themeID);
    static void ReleaseAll();
};

// The description of the latest upload of a template theme.
struct OTALatestMetadata {
    std::string Version, ThemeId, CatalogUrl, BundleUrl;
    DESCRIBED(OTALatestMetadata, Version, ThemeId, CatalogUrl, BundleUrl)
};

// The addresses of a versioned theme upload.
class IOTAPathResolver {
public:
    virtual ~IOTAPathResolver() = default;
    virtual std::string GetCatalogUrl(std::string_view baseUrl, std::string_view versionedPrefix) const = 0;
    virtual std::string GetBundleUrl(std::string_view baseUrl, std::string_view versionedPrefix) const = 0;
    virtual engine::Task<OTALatestMetadata> FetchLatestMetadataAsync(
        std::string latestJsonUrl) const = 0;  // empty without an answer
};

class OTAPathResolver : public IOTAPathResolver {
public:
    std::string GetCatalogUrl(std::string_view baseUrl, std::string_view versionedPrefix) const override;
    std::string GetBundleUrl(std::string_view baseUrl, std::string_view versionedPrefix) const override;
    engine::Task<OTALatestMetadata> FetchLatestMetadataAsync(std::string latestJsonUrl) const override;
};

}  // namespace game
