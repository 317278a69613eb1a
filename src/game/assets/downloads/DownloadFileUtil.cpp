#include "game/assets/downloads/DownloadFileUtil.h"

#include "engine/time/Clock.h"

namespace game {
namespace {

constexpr double kLook = 0.1, kPause = 2;  // seconds between looks at the progress, and between tries

// Ends a request that nobody waits for any more.
struct Abandoned {
    engine::WebRequestRef request;
    ~Abandoned() {
        if (!request->Done()) request->Abort();
    }
};

engine::Task<std::string> Carry(engine::WebRequestRef request, Download download, engine::CancelToken) {
    const Abandoned guard{request};
    const int patience = static_cast<int>((download.secondTimeout < 0 ? 1 : download.secondTimeout) / kLook);
    float last = 0;
    for (int unchanged = 0; !request->Done();) {
        const double until = engine::TheClock().Real() + kLook;
        co_await engine::Until([=] { return request->Done() || engine::TheClock().Real() >= until; });
        const float progress = request->Progress();
        if (download.onProgress) download.onProgress(progress);
        unchanged = progress == last ? unchanged + 1 : 0;
        last = progress;
        if (unchanged >= patience && !request->Done()) co_return "timeout";
    }
    co_return request->Error();
}

}  // namespace

engine::Task<engine::WebRequestRef> DownloadFileUtil::OnDownloadFile2(Download download, engine::CancelToken token) {
    constexpr std::string_view kPlain = "http://";
    if (download.url.empty()) co_return nullptr;
    if (download.url.starts_with(kPlain)) download.url.replace(0, kPlain.size(), "https://");
    if (download.wait > 0) co_await engine::RealSeconds(download.wait);
    for (int tried = 0;; ++tried) {
        auto request = engine::WebRequest::Get(download.url);
        request->Send();
        const std::string error = co_await Carry(request, download, token);
        if (error.empty()) co_return request;
        if (tried == 0 && download.onDownloadError) download.onDownloadError(tried, error);
        if (tried >= download.maxRetry) co_return nullptr;
        co_await engine::RealSeconds(kPause);
    }
}

}  // namespace game
