#pragma once
#include "engine/time/Task.h"

namespace game {

class AssetBundle;

// Single downloads without retries, which fail when nothing arrives for `timeout` seconds.
struct AssetDownloader {
    struct Result {
        std::string body;
        std::string error;  // empty after a success
    };
    using OnProgress = std::function<void(float)>;

    static engine::Task<Result> DownloadAsset(std::string url, float timeout, OnProgress progress = nullptr);
    // Keeps the file in the data folder, and answers from there until the version changes.
    static engine::Task<Result> DownloadAndCacheAsset(std::string url, int version, float timeout,
                                                      OnProgress progress = nullptr);
    // The same for an asset bundle, opened. What turns out to be none is not kept.
    struct Bundle {
        std::shared_ptr<AssetBundle> bundle;
        std::string error;
    };
    static engine::Task<Bundle> DownloadAndCacheAssetBundle(std::string url, int version, float timeout,
                                                            OnProgress progress = nullptr);
    static void RemoveAsset(const std::string& url);
    static void DeleteCachedAsset(const std::string& url, int version);  // only of that version; says how it went
};

}  // namespace game
