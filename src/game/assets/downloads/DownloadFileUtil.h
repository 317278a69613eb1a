#pragma once
#include "engine/web/WebRequest.h"

namespace game {

// What to fetch, and how patiently.
struct Download {
    std::string url = {};
    float secondTimeout = 10;  // without progress
    int maxRetry = 0;
    float wait = 0;  // seconds before the first try
    std::function<void(float)> onProgress = nullptr;
    std::function<void(int retryCount, const std::string& error)> onDownloadError = nullptr;  // of the first try
};

class DownloadFileUtil {
public:
    // The request that succeeded; null when there is no address, or all tries have failed.
    static engine::Task<engine::WebRequestRef> OnDownloadFile2(Download download, engine::CancelToken token = {});
};

}  // namespace game
