#pragma once
#include "engine/time/Task.h"

namespace game {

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
    static void RemoveAsset(const std::string& url);
};

}  // namespace game
