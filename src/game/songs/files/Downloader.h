#pragma once
#include <deque>

#include "engine/web/WebRequest.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Either onComplete or onError is called, once. Any of them may be missing.
struct DownloadCallbacks {
    std::function<void()> onComplete = nullptr;
    std::function<void(const std::string& error)> onError = nullptr;
    std::function<void(float progress)> onProgress = nullptr;  // each frame, 0 to 1
};

// Fetches files into the data folder, two at a time. A file that is there already is not fetched again, and one address
// never twice at once.
class Downloader : public MonoSingleton<Downloader> {
public:
    void DownloadFile(std::string url, std::string fileName, DownloadCallbacks callbacks = {});
    bool IsDownloading(const std::string& url) const;  // also while it waits for its turn
    void CancelDownload(const std::string& url);       // only one that is running

    DESCRIBED(Downloader)

private:
    static constexpr int kAtOnce = 2;
    struct Order {
        std::string url, fileName;
        DownloadCallbacks callbacks;
        std::string error;
    };
    void StartNext();
    engine::Routine Run(std::shared_ptr<Order> order);
    engine::Routine Fetch(std::shared_ptr<Order> order);

    std::deque<std::shared_ptr<Order>> waiting_;
    std::map<std::string, engine::WebRequestRef> running_;
    int active_ = 0;
};

}  // namespace game
