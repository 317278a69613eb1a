#include "platform/addressables/BundleCache.h"

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/host/Device.h"
#include "engine/web/HostMap.h"

namespace platform {
namespace {

namespace fs = std::filesystem;
const std::string kBundles = "aa/bundles/";
constexpr float kLongestDownload = 60;  // seconds; one that hangs would keep all later tries waiting

std::string FolderOf(const Bundle& bundle) {
    return engine::TheDataFolder().PathOf(kBundles + engine::EscapeUrl(bundle.name) + "-" +
                                          std::to_string(bundle.version));
}

// A file on its way to its place.
struct Missing {
    engine::WebRequestRef request;
    std::string place;
};

std::vector<Missing> MissingOf(const Bundle& bundle, const std::string& folder) {
    std::vector<Missing> all;
    for (const std::string& file : bundle.files) {
        const std::string place = engine::PathInside(folder, bundle.PathOf(file));
        if (std::error_code none; fs::exists(place, none)) continue;
        const auto request = engine::WebRequest::Get(bundle.url + "/" + file);
        request->SaveTo(place);
        request->SetTimeout(kLongestDownload);
        all.push_back({request, place});
    }
    return all;
}

// A network that wants a login first answers everything with a page of its own.
bool IsPage(const engine::WebRequest& answer) { return answer.Header("Content-Type").starts_with("text/html"); }

engine::Task<bool> Download(std::vector<Missing> files, std::string folder) {
    if (!files.empty() && engine::TheDevice().network == engine::Network::None) co_return false;
    std::vector<engine::Task<>> sent;
    for (const Missing& file : files) sent.push_back(file.request->Send());
    co_await engine::AllOf(sent);
    bool isWhole = true;
    for (const auto& [request, place] : files) {
        isWhole &= request->Succeeded() && !IsPage(*request);
        if (std::error_code none; request->Succeeded() && IsPage(*request)) fs::remove(place, none);
    }
    if (isWhole) engine::TheResources().AddRoot(folder);
    co_return isWhole;
}

}  // namespace

engine::Task<bool> BundleCache::Open(const std::shared_ptr<const Bundle>& bundle) {
    const std::string folder = FolderOf(*bundle);
    Opening& opening = openings_[folder];
    if (!opening.outcome || (opening.outcome.Done() && !opening.outcome.Result())) {
        const std::vector<Missing> missing = MissingOf(*bundle, folder);
        opening.requests.clear();
        for (const Missing& file : missing) opening.requests.push_back(file.request);
        opening.outcome = Download(missing, folder);
    }
    return opening.outcome;
}

float BundleCache::Progress(const Bundle& bundle) const {
    const auto opening = openings_.find(FolderOf(bundle));
    if (opening == openings_.end()) return 0;
    float missing = 0;
    for (const auto& request : opening->second.requests) missing += 1 - request->Progress();
    return bundle.files.empty() ? 1 : 1 - missing / static_cast<float>(bundle.files.size());
}

void BundleCache::KeepOnly(const std::vector<const Bundle*>& wanted) const {
    std::set<std::string> kept;
    for (const Bundle* bundle : wanted) kept.insert(FolderOf(*bundle));
    std::error_code none;
    for (const fs::path& folder : fs::directory_iterator(engine::TheDataFolder().PathOf(kBundles), none)) {
        if (!kept.contains(folder) && !openings_.contains(folder)) fs::remove_all(folder, none);
    }
}

}  // namespace platform
