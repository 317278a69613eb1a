#include "game/assets/downloads/DownloadFileUtil.h"

#include "engine/host/Device.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"

namespace game {
namespace {

constexpr double kLook = 0.1, kPause = 2;  // seconds between looks at the progress, and between tries

engine::PerRun<std::unordered_map<std::string, engine::WebRequestRef>> dicResourceLoader;

// Ends a request that nobody waits for any more.
struct Abandoned {
    engine::WebRequestRef request;
    ~Abandoned() {
        if (!request->Done()) request->Abort();
    }
};

engine::Task<engine::WebRequestRef> Fetch(Download download, double pause, engine::CancelToken token) {
    if (download.url.empty()) co_return nullptr;
    if (download.wait > 0) co_await engine::RealSeconds(download.wait);
    if (const engine::WebRequestRef remembered = DownloadFileUtil::GetWWW(download.url)) {
        if (download.onProgress) download.onProgress(1);
        co_return remembered;
    }
    for (int tried = 0;; ++tried) {
        auto request = engine::WebRequest::Get(DownloadFileUtil::Secure(download.url));
        request->Send();
        const std::string error = co_await DownloadFileUtil::Follow(request, download, token);
        if (error.empty()) co_return request;
        if (tried == 0 && download.onDownloadError) download.onDownloadError(tried, error);
        if (tried >= download.maxRetry) co_return nullptr;
        download.secondTimeout *= 2;  // or a slow phone would give up each of them just before its answer
        if (pause > 0) co_await engine::RealSeconds(pause);
    }
}

}  // namespace

// Bytes count as progress, not the fraction: that stays 0 for as long as a server does not tell the length.
engine::Task<std::string> DownloadFileUtil::Follow(engine::WebRequestRef request, Download download,
                                                   engine::CancelToken) {
    const Abandoned guard{request};
    const int patience = static_cast<int>((download.secondTimeout < 0 ? 1 : download.secondTimeout) / kLook);
    std::int64_t last = 0;
    for (int unchanged = 0; !request->Done();) {
        const double until = engine::TheClock().Real() + kLook;
        co_await engine::Until([=] { return request->Done() || engine::TheClock().Real() >= until; });
        if (download.onProgress) download.onProgress(request->Progress());
        unchanged = request->Received() == last ? unchanged + 1 : 0;
        last = request->Received();
        if (unchanged >= patience && !request->Done()) co_return "timeout";
    }
    co_return request->Error();
}

engine::Task<engine::WebRequestRef> DownloadFileUtil::OnDownloadFile(Download download, engine::CancelToken token) {
    const engine::WebRequestRef answer = co_await Fetch(download, 0, token);
    if (answer) (*dicResourceLoader)[Secure(download.url)] = answer;
    co_return answer;
}

engine::Task<engine::WebRequestRef> DownloadFileUtil::OnDownloadFile2(Download download, engine::CancelToken token) {
    return Fetch(std::move(download), kPause, std::move(token));
}

engine::WebRequestRef DownloadFileUtil::GetWWW(const std::string& url) {
    const auto found = dicResourceLoader->find(Secure(url));
    return found == dicResourceLoader->end() ? nullptr : found->second;
}
void DownloadFileUtil::ClearWWW(const std::string& url) { dicResourceLoader->erase(Secure(url)); }
void DownloadFileUtil::ClearAllWWW() { dicResourceLoader->clear(); }
void DownloadFileUtil::ClearWWWIf(const std::function<bool(const std::string& url)>& isMeant) {
    std::erase_if(*dicResourceLoader, [&](const auto& remembered) { return isMeant(remembered.first); });
}

std::string DownloadFileUtil::Secure(std::string url) {
    constexpr std::string_view kPlain = "http://";
    return url.starts_with(kPlain) ? url.replace(0, kPlain.size(), "https://") : url;
}

bool DownloadFileUtil::HasRoomFor(const engine::WebRequest& answer) {
    const auto megabytes = static_cast<std::int64_t>(answer.Bytes().size() >> 20);
    return !ConfigManager::Instance().GameConfigs().IS_CHECK_HARDDISK || megabytes < engine::TheDevice().freeStorage;
}

}  // namespace game
