/*
 * Runs each download as a coroutine that reports through the callbacks of its order. Download
 * first asks ResourceLoaderManager for a finished answer, and otherwise makes a new request for
 * each try, while Follow watches its progress.
 */
#include "game/safemode/quillarc/downloads/DownloadFileUtil.h"

#include "game/safemode/quillarc/downloads/GlobalData.h"
#include "game/safemode/quillarc/downloads/ResourceLoaderManager.h"

namespace game::quillarc {

void DownloadFileUtil::OnFirstFrame() { Owner().GetOrAdd<GlobalData>(); }

engine::Routine DownloadFileUtil::Download(Order order) {
    if (order.url.empty()) {
        order.result(nullptr, 0);
        co_return;
    }
    ResourceLoaderManager& manager = ResourceLoaderManager::Instance();
    float wait = order.wait;
    for (int attempt = 0;; ++attempt, wait = order.pause) {
        if (wait > 0) co_await engine::Seconds(wait);
        // Asked again before each try, since another order may have fetched the same address
        // during the wait.
        if (const WWWRef known = manager.GetWWW(order.url)) {
            order.result(known, attempt);
            if (order.process) order.process(1);
            co_return;
        }
        const auto request = std::make_shared<WWW>(order.url, order.type);
        const std::string error = co_await Follow(request, order.process, order.secondTimeout);
        if (error.empty()) {
            // Stored before the callback runs, so that the callback can still remove an answer it
            // can't use.
            if (order.keeps) manager.AddWWW(order.url, request);
            order.result(request, attempt);
            co_return;
        }
        request->Dispose();
        if (attempt == 0 && order.error) order.error(attempt, error);
        // Tries count from 0, so a maxRetry of 3 allows four requests.
        if (attempt >= order.maxRetry) {
            order.result(nullptr, attempt);
            co_return;
        }
    }
}

// Waits for the request. The result is its error: "timeout" after secondTimeout without progress.
engine::Task<std::string> DownloadFileUtil::Follow(WWWRef request, OnProgress process, float secondTimeout) {
    constexpr double kLook = 0.1;
    // Counted in looks 0.1 seconds apart: 5 seconds allow 50 still looks, and the next one times
    // out. A negative time-out counts as one second.
    const float patience = (secondTimeout < 0 ? 1 : secondTimeout) * 10;
    float last = 0;
    for (int stalled = 0; !request->isDone();) {
        const bool isStill = request->progress() == last;
        last = request->progress();
        stalled = isStill ? stalled + 1 : 0;
        if (static_cast<float>(stalled) > patience) co_return "timeout";
        if (process) process(last);
        if (isStill) co_await engine::Seconds(kLook);
        else co_await engine::NextFrame();
    }
    co_return request->error();
}

}  // namespace game::quillarc
