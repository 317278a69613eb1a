#pragma once
#include "game/assets/requests/R2_AssetUpdater.h"

namespace game {

inline constexpr const char* kBundlePlatform = "Android";

// The parts of "[group:]bundle[|asset[|sub-asset]]".
struct BundleLink {
    std::string bundleGroup, bundleName, assetName, subAssetName;
    static BundleLink Parse(std::string_view link);
};

// How bundles lie on their server: the low bits name the folder, the others what was done to the files.
struct R2_AssetBundleMode {
    static constexpr int UNC = 1, LZ4 = 2, LZMA = 3, MODE_ENCRYPT = 8, MODE_RECOMPRESS = 16;
    int bits = UNC | MODE_ENCRYPT | MODE_RECOMPRESS;
    std::string SubPath() const;
    std::string Extension() const;
    static R2_AssetBundleMode& Current();
};

// The list of one group's bundles with their hashes and dependencies, and those of them that are loaded. It is
// downloaded once a run; without an answer in time the copy of the last run serves, or the one that the game came with.
class R2_AssetBundleManifest : public std::enable_shared_from_this<R2_AssetBundleManifest> {
public:
    struct Bundle {
        std::string hash;
        std::vector<std::string> dependencies;
        DESCRIBED(Bundle, hash, dependencies)
    };
    struct Load {
        engine::Task<R2_Outcome> outcome;
        float progress = 0;
    };

    // Null when there is none yet and none is to be made. One that could not be had is tried anew.
    static std::shared_ptr<R2_AssetBundleManifest> Get(const std::string& basePath, const std::string& bundleGroup,
                                                       bool autoNew);
    engine::Task<std::string> Loaded() const { return loaded_; }  // its result is the error, or an empty text

    std::optional<std::string> GetHash128(const std::string& bundleName) const;
    bool IsCached(const std::string& bundleName) const;
    // Each is loaded once and stays; one that failed is tried again. Null for a name that is not listed.
    std::shared_ptr<const Load> LoadBundle(const std::string& bundleName);
    std::vector<std::shared_ptr<const Load>> LoadDependencies(const std::string& bundleName);
    void Unload(const std::string& bundleName) { bundleDict.erase(bundleName); }

private:
    using Self = std::shared_ptr<R2_AssetBundleManifest>;
    using Listed = std::map<std::string, Bundle>;
    struct Answer {
        std::optional<Listed> listed;
        std::string error;  // why `listed` is missing
    };
    static engine::Task<Answer> Ask(Self self);
    static engine::Task<std::string> LoadManifest(Self self);
    static engine::Task<R2_Outcome> Fetch(Self self, std::string bundleName, std::shared_ptr<Load> load);
    std::optional<Listed> Read(std::string stored) const;
    std::string UrlOf(const std::string& name) const;
    std::string CacheFile(const std::string& hash) const;
    void CleanOldCacheFiles() const;

    std::string basePath_, name_;
    engine::Task<std::string> loaded_;
    Listed listed_;
    std::map<std::string, std::shared_ptr<Load>> bundleDict;
};

// The source of requests whose location is AssetBundle.
engine::Task<R2_Outcome> LoadFromBundle(std::shared_ptr<R2_Asset> asset);

}  // namespace game
