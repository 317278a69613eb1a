#pragma once
#include <deque>

#include "engine/web/WebRequest.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Whoever asked for a file hears of the end in one of two ways. What nobody wants to know is left out.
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
    bool IsDownloading(const std::string& url) const;  // or about to, when others have let it
    void CancelDownload(const std::string& url);       // one that waits for its turn goes on waiting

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
