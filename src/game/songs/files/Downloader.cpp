/*
 * Orders wait in a queue, and StartNext gives each a place as long as fewer than kAtOnce are
 * active. Run holds that place while it waits for its address to be free and lets Fetch do the
 * transfer, then passes the place on and calls back. running_ holds the requests by address; it
 * keeps equal addresses apart and lets a cancel find its request.
 */
#include "game/songs/files/Downloader.h"

#include <fmt/format.h>

#include "game/assets/files/FileUtilities.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void Downloader::DownloadFile(std::string url, std::string fileName, DownloadCallbacks callbacks) {
    // A file that exists is reported before this call returns, without taking a place in the
    // queue.
    if (FileUtilities::IsFileExist(fileName)) {
        if (callbacks.onComplete) callbacks.onComplete();
        return;
    }
    waiting_.push_back(std::make_shared<Order>(Order{std::move(url), std::move(fileName), std::move(callbacks), {}}));
    StartNext();
}

bool Downloader::IsDownloading(const std::string& url) const {
    const auto isIt = [&](const auto& order) { return order->url == url; };
    return running_.contains(url) || std::ranges::any_of(waiting_, isIt);
}

void Downloader::StartNext() {
    while (active_ < kAtOnce && !waiting_.empty()) {
        const std::shared_ptr<Order> order = waiting_.front();
        waiting_.pop_front();
        // The place is counted before Run starts, since Run gives it back and calls StartNext
        // itself.
        ++active_;
        StartStep(Run(order));
    }
}

engine::Routine Downloader::Run(std::shared_ptr<Order> order) {
    // A second order for a running address waits here, keeping its place. Afterwards the file
    // check spares it the transfer if the first order wrote the same file; if that one failed, it
    // tries for itself.
    co_await engine::Until([this, order] { return !running_.contains(order->url); });
    if (!FileUtilities::IsFileExist(order->fileName)) co_await Fetch(order);
    // The place is given back before the callbacks, so the next download does not depend on what
    // they do.
    --active_;
    StartNext();
    if (order->error.empty()) {
        if (order->callbacks.onComplete) order->callbacks.onComplete();
    } else {
        LogV2::LogError("[Downloader] Error: " + order->error);
        if (order->callbacks.onError) order->callbacks.onError(order->error);
    }
}

engine::Routine Downloader::Fetch(std::shared_ptr<Order> order) {
    constexpr int kLogEvery = 10;  // percent
    LogV2::Log("[Downloader] Downloading: " + order->url);
    const engine::WebRequestRef request = running_[order->url] = engine::WebRequest::Get(order->url);
    request->SaveTo(FileUtilities::GetWritablePath(order->fileName));
    request->Send();
    for (int logged = -1; !request->Done();) {
        const int percent = static_cast<int>(request->Progress() * 100);
        // A listener that fails must not keep the place of the next download.
        GetWorld().Call(*this, "onProgress", [&] {
            if (order->callbacks.onProgress) order->callbacks.onProgress(request->Progress());
        });
        // Starting from -1, the first line comes at 9 percent or above. After a line at 9 the next
        // needs 19, and a jump from 9 to 50 logs once.
        if (percent >= logged + kLogEvery) {
            LogV2::Log(fmt::format("[Downloader] {}% — {}", percent, order->url));
            logged = percent;
        }
        co_await engine::NextFrame();
    }
    // This lets orders waiting in Run for the same address go on. The local reference keeps the
    // request alive for reading its error.
    running_.erase(order->url);
    order->error = request->Error();
    if (order->error.empty()) LogV2::Log("[Downloader] Downloaded: " + order->url);
}

void Downloader::CancelDownload(const std::string& url) {
    const auto found = running_.find(url);
    if (found == running_.end()) return;
    // The entry stays in running_ until Fetch sees the request done and removes it.
    found->second->Abort();
    LogV2::Log("[Downloader] Download canceled: " + url);
}

}  // namespace game
