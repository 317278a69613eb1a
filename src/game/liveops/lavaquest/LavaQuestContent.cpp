// The lake's pictures come from the server's catalogue. It is asked once a run, until it has answered.
#include "engine/base/text/Format.h"
#include "engine/scene/Template.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/lavaquest/LavaQuestService.h"

namespace game {
namespace {

constexpr const char* DEFAULT_CATALOG_BASE_NAME = "catalog_lava_quest";
constexpr const char* DEFAULT_BG_KEY = "LavaQuestBackground";
constexpr const char* kFeature = "LavaQuest";

AddressablesLoader& Loader() { return Singleton::AddressablesLoader(); }

}  // namespace

engine::Task<> LavaQuestService::EnsureLavaQuestAddressablesWarmupAsync() {
    if (!_warmup || (_warmup.Done() && !_addressablesWarmupDone)) _warmup = WarmUpAsync(_disposeCts.Token());
    return _warmup;
}

engine::Task<> LavaQuestService::WarmUpAsync(engine::CancelToken token) {
    try {
        Loader().Initialize();
        co_await Loader().AsyncWaitForInitialization();
        co_await EnsureLavaQuestCatalogLoadedAsync(DEFAULT_CATALOG_BASE_NAME, token);
        co_await PreDownloadDependenciesAsync(DEFAULT_BG_KEY, token);
        _addressablesWarmupDone = !platform::TheAddressables().Locate(DEFAULT_BG_KEY).empty();
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        LogV2::LogWarning(std::string("[LavaQuestService] Exception during addressables warmup: ") + error.what());
    }
}

// The version that the settings name, or else the one that every game can have.
engine::Task<> LavaQuestService::EnsureLavaQuestCatalogLoadedAsync(std::string catalogBaseName,
                                                                   engine::CancelToken token) {
    if (_featureCatalog.HasValidCatalogConfig()) {
        if (co_await _featureCatalog.LoadCatalog(token)) co_return;
        LogV2::LogWarning("[LavaQuestService] Versioned catalog load failed; falling back to default catalog.");
    }
    if (!catalogBaseName.empty())
        co_await Loader().EnsureFeatureCatalogLoadedAsync(kFeature, std::move(catalogBaseName), token);
}

engine::Task<> LavaQuestService::PreDownloadDependenciesAsync(std::string key, engine::CancelToken) {
    const bool isThere = co_await platform::TheAddressables().DownloadDependencies(key);
    if (!isThere) LogV2::LogWarning(engine::Format("[LavaQuestService] DownloadDependencies failed for '{0}'", key));
}

engine::Task<engine::Ref<engine::Entity>> LavaQuestService::LoadAndInstantiateAsync(Part part,
                                                                                    engine::CancelToken token) {
    if (part.address.empty()) {
        LogV2::LogWarning("[LavaQuestService] Address key is null/empty.");
        co_return nullptr;
    }
    co_await Loader().AsyncWaitForInitialization();
    co_await EnsureLavaQuestCatalogLoadedAsync(part.catalog, token);
    const engine::Task<engine::Ref<engine::Template>> load = Loader().LoadAsset<engine::Template>(part.address);
    const double end = engine::TheClock().time + part.timeoutSeconds;
    co_await engine::Until([&] { return load.Done() || (part.timeoutSeconds > 0 && engine::TheClock().time >= end); });
    if (!load.Done()) co_return nullptr;
    const engine::Ref<engine::Template> loaded = load.Result();
    if (!loaded) {
        LogV2::LogWarning("[LavaQuestService] '" + part.address + "' cannot be loaded.");
        co_return nullptr;
    }
    engine::Entity& made = _resolver.Instantiate(loaded->Root(), part.parent.Get());
    Loader().Release(*loaded);
    if (part.isWhole(made)) co_return made;
    LogV2::LogWarning("[LavaQuestService] '" + part.address + "' lacks the component that is wanted.");
    engine::Destroy(made);
    co_return nullptr;
}

}  // namespace game
