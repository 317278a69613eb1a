#pragma once
#include "game/assets/web/WWW.h"
#include "game/safemode/quillarc/downloads/Singletons.h"

namespace game::quillarc {

using WWWRef = std::shared_ptr<WWW>;

// Downloads one file, with a time-out for stalls and retries. The result is null when there is no address, or all tries
// have failed.
class DownloadFileUtil final : public SingletonMono<DownloadFileUtil> {
public:
    using OnResult = std::function<void(WWWRef)>;
    using OnCountedResult = std::function<void(WWWRef, int attempt)>;
    using OnProgress = std::function<void(float)>;
    using OnError = std::function<void(int attempt, const std::string& error)>;  // called for the first failed try only

    // Tries again at once, and leaves the answer with the ResourceLoaderManager, which then answers for it.
    template <class T = std::vector<std::uint8_t>>
    void OnDownloadFile(std::string url, OnResult resultCallback, OnProgress processCallback, float secondTimeout,
                        int maxRetry = 3, float wait = 0, OnError onDownloadError = nullptr) {
        auto result = [call = std::move(resultCallback)](WWWRef answer, int) { call(std::move(answer)); };
        StartStep(Download({std::move(url), WWW::GetRequestType<T>(), std::move(result), std::move(processCallback),
                            std::move(onDownloadError), secondTimeout, maxRetry, wait, 0, true}));
    }
    // Pauses between tries, and keeps nothing.
    template <class T = std::vector<std::uint8_t>>
    void OnDownloadFile2(std::string url, OnCountedResult resultCallback, OnProgress processCallback,
                         float secondTimeout, int maxRetry = 3, float wait = 0, OnError onDownloadError = nullptr) {
        constexpr float kPause = 2;
        StartStep(
            Download({std::move(url), WWW::GetRequestType<T>(), std::move(resultCallback), std::move(processCallback),
                      std::move(onDownloadError), secondTimeout, maxRetry, wait, kPause, false}));
    }
    DESCRIBED(DownloadFileUtil)

private:
    struct Order {
        std::string url;
        WWWType type;
        OnCountedResult result;
        OnProgress process;
        OnError error;
        float secondTimeout;
        int maxRetry;
        float wait, pause;
        bool keeps;
    };
    void OnFirstFrame() override;
    engine::Routine Download(Order order);
    static engine::Task<std::string> Follow(WWWRef request, OnProgress process, float secondTimeout);
};

}  // namespace game::quillarc
