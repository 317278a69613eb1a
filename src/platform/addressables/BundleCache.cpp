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

std::string FolderOf(const Bundle& bundle) {
    return engine::TheDataFolder().PathOf(kBundles + engine::EscapeUrl(bundle.name) + "-" +
                                          std::to_string(bundle.version));
}

std::vector<engine::WebRequestRef> RequestsForMissing(const Bundle& bundle, const std::string& folder) {
    std::vector<engine::WebRequestRef> requests;
    for (const std::string& file : bundle.files) {
        const std::string place = engine::PathInside(folder, bundle.PathOf(file));
        if (std::error_code none; fs::exists(place, none)) continue;
        const auto& request = requests.emplace_back(engine::WebRequest::Get(bundle.url + "/" + file));
        request->SaveTo(place);
    }
    return requests;
}

engine::Task<bool> Download(std::vector<engine::WebRequestRef> requests, std::string folder) {
    if (!requests.empty() && engine::TheDevice().network == engine::Network::None) co_return false;
    std::vector<engine::Task<>> sent;
    for (const auto& request : requests) sent.push_back(request->Send());
    co_await engine::AllOf(sent);
    if (!std::ranges::all_of(requests, &engine::WebRequest::Succeeded)) co_return false;
    engine::TheResources().AddRoot(folder);
    co_return true;
}

}  // namespace

engine::Task<bool> BundleCache::Open(const std::shared_ptr<const Bundle>& bundle) {
    const std::string folder = FolderOf(*bundle);
    Opening& opening = openings_[folder];
    if (!opening.outcome || (opening.outcome.Done() && !opening.outcome.Result())) {
        opening.requests = RequestsForMissing(*bundle, folder);
        opening.outcome = Download(opening.requests, folder);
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
