// How the AddressablesLoader comes by its catalogues.
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/time/DoneWithin.h"
#include "game/assets/addressables/AddressablesLoader.h"

namespace game {
namespace {

constexpr std::string_view kMainCatalog = "catalog_main";
constexpr double kPatience = 5;  // seconds, in which a copy of the last run has taken its place

// A catalogue that cannot be had is no reason for anything else to fail.
engine::Task<bool> TryLoad(std::string url, engine::CancelToken token = {}) {
    try {
        co_return co_await platform::TheAddressables().LoadContentCatalog(std::move(url), token);
    } catch (const std::exception&) { co_return false; }
}

}  // namespace

std::string AddressablesLoader::GetCatalogUrl(std::string_view catalogName) {
    if (catalogName.empty()) return "";
    return "https://" + engine::TheSettings().Text("addressables.host") + "/Addressables/catalog/" +
           std::string(catalogName) + ".json";
}

// ---------------------------------------------------------------- the start
void AddressablesLoader::Initialize() {
    if (!std::exchange(_isStarted, true)) LoadMainCatalog();
}

engine::Task<> AddressablesLoader::LoadMainCatalog() {
    const engine::Task<bool> remote = TryLoad(GetCatalogUrl(kMainCatalog));
    co_await engine::DoneWithin(kPatience, remote);
    if (remote.Done() && remote.Result()) co_return OnInitialized();
    LoadFallbackCatalogs();
    const auto isOffline = [] { return engine::TheDevice().network == engine::Network::None; };
    if (!isOffline()) co_return;
    co_await engine::Until(std::not_fn(isOffline));
    co_await TryLoad(GetCatalogUrl(kMainCatalog));
}

void AddressablesLoader::LoadFallbackCatalogs() {
    if (platform::TheAddressables().LoadBuiltInCatalog()) OnInitialized();
    else _hasNoCatalog = true;
}

void AddressablesLoader::OnInitialized() {
    _isInitialized = true;
    PreDownloadDependencies("InterstitialBreakPopup");  // it comes unasked, and must not keep the player waiting
}

engine::Task<> AddressablesLoader::AsyncWaitForInitialization() {
    while (!_isInitialized && !_hasNoCatalog) co_await engine::NextFrame();
}

engine::Task<> AddressablesLoader::CheckForCatalogUpdates() {
    const std::vector<std::string> changed = co_await platform::TheAddressables().CheckForCatalogUpdates();
    for (const std::string& url : changed) co_await TryLoad(url);
    _isInitialized = true;
}

// ---------------------------------------------------------------- of features
engine::Task<> AddressablesLoader::EnsureFeatureCatalogLoadedAsync(std::string featureName, std::string catalogName,
                                                                   engine::CancelToken) {
    const std::string feature = engine::ToLower(featureName);
    if (feature.empty() || catalogName.empty() || _loadedFeatureCatalogs.contains(feature)) co_return;
    engine::Task<>& load = _featureCatalogLoadTcs[feature];
    if (!load || load.Done()) load = LoadFeatureCatalogInternalAsync(feature, GetCatalogUrl(catalogName));
    try {
        co_await load;
    } catch (const engine::Cancelled&) {}  // it goes on for those who ask later
}

engine::Task<> AddressablesLoader::LoadFeatureCatalogInternalAsync(std::string feature, std::string catalogUrl) {
    co_await AsyncWaitForInitialization();
    const bool isLoaded = co_await TryLoad(catalogUrl);
    if (isLoaded) _loadedFeatureCatalogs.insert(feature);
}

// ---------------------------------------------------------------- by address
engine::Task<bool> AddressablesLoader::LoadCatalog(const std::string& url, float timeout, bool releaseOnTimeout) {
    const auto [entry, isNew] = _catalogLoadSources.try_emplace(url);
    const engine::TaskSource<bool> source = entry->second;
    if (isNew) LoadCatalogInternal(url, timeout, releaseOnTimeout, source);
    return source.Task();
}

engine::Task<> AddressablesLoader::LoadCatalogInternal(std::string url, float timeout, bool releaseOnTimeout,
                                                       engine::TaskSource<bool> source) {
    const engine::CancelSource release;
    const engine::Task<bool> load = TryLoad(url, release.Token());
    for (double elapsed = 0; !load.Done();) {
        if (elapsed > timeout) {
            if (releaseOnTimeout) {
                release.Cancel();
                break;
            }
            source.Complete(false);
        }
        elapsed += engine::TheClock().delta;
        co_await engine::NextFrame();
    }
    const bool isLoaded = load.Done() && load.Result();
    if (isLoaded) _loadedCatalogUrls.insert(url);
    // Before the answer: who asks again on hearing it begins a new load.
    if (!isLoaded || source.Done()) _catalogLoadSources.erase(url);
    source.Complete(isLoaded);
}

}  // namespace game
