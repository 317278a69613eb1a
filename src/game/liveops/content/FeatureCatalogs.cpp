/*
 * Builds the addresses of content catalogues and loads them, trying again those that failed. The
 * installer hands its configs as requests to the loader service, which runs a pass at the start
 * and further ones when certain scenes load. A pass loads the pending requests side by side
 * through HandleFeatureCatalog and strikes out those that succeeded. A flag keeps passes from
 * overlapping, and Dispose cancels what is under way.
 */
#include "game/liveops/content/FeatureCatalogs.h"

#include "engine/base/text/Format.h"
#include "engine/files/Settings.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/config/features/EventFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/Scenes.h"

namespace game {

namespace {

engine::Task<bool> LoadCatalogFrom(std::string url, std::optional<engine::CancelToken> token) {
    constexpr float kPatience = 10;  // seconds
    if (url.empty()) {
        LogV2::LogWarning("[HandleFeatureCatalog] Catalog config is incomplete; cannot build catalog URL.");
        co_return false;
    }
    try {
        co_await engine::EndBy(*token);
        co_await Singleton::AddressablesLoader().AsyncWaitForInitialization();
        // A catalogue that is already there counts as a success.
        if (Singleton::AddressablesLoader().IsCatalogLoaded(url)) co_return true;
        co_return co_await Singleton::AddressablesLoader().LoadCatalog(url, kPatience, true);
    } catch (const engine::Cancelled&) {
    } catch (const std::exception& error) {
        LogV2::LogWarning("[HandleFeatureCatalog] Exception loading catalog '" + url + "': " + error.what());
    }
    // Reached after a cancellation, which stays silent, or an exception, which was logged; the
    // caller sees both as a plain false.
    co_return false;
}

}  // namespace

std::string CatalogConfig::DefaultBaseUrl() {
    return "https://" + engine::TheSettings().Text("addressables.host") + "/Addressables";
}

bool HandleFeatureCatalog::HasValidCatalogConfig() const {
    return _catalogConfig && !_catalogConfig->_baseUrl.empty() && !_catalogConfig->_name.empty();
}

std::string HandleFeatureCatalog::GetCatalogVersion() const {
    const ICatalogVersionedConfig* config = _featureConfigResolver ? _featureConfigResolver() : nullptr;
    const std::string version = config ? config->GetCatalogVersion() : "";
    // The feature's own version wins; without a resolver, a config or a version text, the
    // catalogue's default stands in.
    return version.empty() && _catalogConfig ? _catalogConfig->_defaultVersion : version;
}

std::string HandleFeatureCatalog::GetCatalogUrl() const {
    if (!HasValidCatalogConfig()) return "";
    // The v is added here, so versions are stored without it: folder songs, version 3 and name
    // main end in /Android/songs/v3/main.json.
    return engine::Format("{0}/Android/{1}/v{2}/{3}.json", _catalogConfig->_baseUrl, _catalogConfig->_folderName,
                          GetCatalogVersion(), _catalogConfig->_name);
}

engine::Task<bool> HandleFeatureCatalog::LoadCatalog(const engine::CancelToken& token) const {
    return LoadCatalogFrom(GetCatalogUrl(), token);
}

// ---------------------------------------------------------------- those of the start
void FeatureCatalogLoaderService::Start() {
    LoadAllAsync();
    messages_.Add(MessageBusType::OnSceneLoaded, [this](const Message& message) {
        // A message without a scene counts as IntroScene, which starts no pass.
        const Scenes scene = message.data.Or(Scenes::IntroScene);
        if (scene == Scenes::MergeSceneUI_3 || scene == Scenes::ResultUI) LoadAllAsync();
    });
}

void FeatureCatalogLoaderService::Dispose() {
    // The messages go first, so that no scene change starts a new pass after the cancelling.
    messages_.Clear();
    _disposeCts.Cancel();
}

engine::Task<FeatureCatalogLoaderService::Results> FeatureCatalogLoaderService::LoadPendingAsync(
    engine::CancelToken token) {
    if (pending_.empty()) isInitialized_ = true;
    // The empty check comes first and returns before _isLoading is set, since nothing on this path
    // would reset it.
    if (pending_.empty() || std::exchange(_isLoading, true)) co_return Results();
    std::vector<engine::Task<FeatureCatalogLoadResult>> loads;
    for (const FeatureCatalogRequest& request : pending_) loads.push_back(LoadOneAsync(request, token));
    const Results results = co_await engine::WhenAll(loads);
    // Goes backwards, so that an erase does not shift entries still to be visited: results of
    // true, false, true remove 2, then 0, and keep the middle one. The indexes match pending_
    // because no second pass can change it during the wait.
    for (std::size_t i = results.size(); i-- > 0;) {
        if (results[i].Success) pending_.erase(pending_.begin() + static_cast<std::ptrdiff_t>(i));
    }
    // What is left are the failures, so 3 results with 1 left read as 2/3.
    LogV2::Log(engine::Format("[FeatureCatalogLoader] Loaded {0}/{1} pending feature catalog(s).",
                              results.size() - pending_.size(), results.size()));
    _isLoading = false;
    // Says that a pass has ended, not that everything was loaded.
    isInitialized_ = true;
    co_return results;
}

engine::Task<FeatureCatalogLoadResult> FeatureCatalogLoaderService::LoadOneAsync(FeatureCatalogRequest request,
                                                                                 engine::CancelToken token) {
    // The reference holds across the wait, because request is this coroutine's own copy. Without a
    // VersionConfig the resolver gives null, and the default version is used.
    const HandleFeatureCatalog handle([&request] { return request.VersionConfig.get(); }, request.CatalogConfig);
    const std::string name = request.CatalogConfig ? request.CatalogConfig->_name : "<null>";
    FeatureCatalogLoadResult result{request.CatalogConfig, false, handle.GetCatalogUrl()};
    if (result.Url.empty()) {
        LogV2::LogWarning("[FeatureCatalogLoader] Skipping '" + name + "': catalog config is incomplete.");
        co_return result;
    }
    result.Success = co_await handle.LoadCatalog(token);
    if (!result.Success)
        LogV2::LogWarning("[FeatureCatalogLoader] Failed to load catalog '" + name + "' from: " + result.Url);
    co_return result;
}

// Has its catalogues loaded at the start, each in its default version.
class FeatureCatalogInstaller : public GameFeatureInstaller {
public:
    std::vector<engine::Ref<CatalogConfig>> _catalogConfigs;

    bool CanInstall() const override { return !_catalogConfigs.empty(); }
    void Install(ContainerBuilder& builder) override {
        if (!CanInstall()) return LogV2::LogWarning("[FeatureCatalogInstaller] No catalogs to install.");
        GameFeatureInstaller::Install(builder);
        std::vector<FeatureCatalogRequest> requests;
        for (const auto& config : _catalogConfigs) {
            if (config) requests.push_back({config});
        }
        builder.RegisterEntryPoint<FeatureCatalogLoaderService>().WithParameter(std::move(requests));
    }
    DESCRIBED(FeatureCatalogInstaller, _catalogConfigs)
};

}  // namespace game
