#pragma once
#include "engine/web/WebRequest.h"

namespace game {

// What to fetch, and how patiently.
struct Download {
    std::string url = {};
    float secondTimeout = 10;  // without progress; each further try has twice the time of the one before
    int maxRetry = 0;
    float wait = 0;  // seconds before the first try
    std::function<void(float)> onProgress = nullptr;
    // Told when the first try fails, and of no other.
    std::function<void(int retryCount, const std::string& error)> onDownloadError = nullptr;
};

// Downloads one file, with a time-out for stalls and a few retries. Both forms answer with the request that succeeded;
// null when there is no address, or all tries have failed. "http://" is always asked as "https://".
class DownloadFileUtil {
public:
    // Tries again at once, and remembers the answer by its address until ClearWWW.
    static engine::Task<engine::WebRequestRef> OnDownloadFile(Download download, engine::CancelToken token = {});
    // Pauses between tries, and remembers nothing.
    static engine::Task<engine::WebRequestRef> OnDownloadFile2(Download download, engine::CancelToken token = {});

    static engine::WebRequestRef GetWWW(const std::string& url);  // a remembered answer, or null
    static void ClearWWW(const std::string& url);
    static void ClearAllWWW();
    static void ClearWWWIf(const std::function<bool(const std::string& url)>& isMeant);

    static std::string Secure(std::string url);
    // Whether the device can store what came, where the game's configuration wants that checked.
    static bool HasRoomFor(const engine::WebRequest& answer);
    // Follows a request that was sent; its error, or "timeout" when it stood still for too long and was ended.
    static engine::Task<std::string> Follow(engine::WebRequestRef request, Download download,
                                            engine::CancelToken token = {});
};

}  // namespace game
