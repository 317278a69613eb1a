#pragma once
#include "engine/scene/Asset.h"
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/ContainerBuilder.h"

namespace game {

class ICatalogVersionedConfig;

// Where a feature's catalogue of content stands on the server.
class CatalogConfig : public engine::Asset {
public:
    static std::string DefaultBaseUrl();  // by the setting addressables.host

    std::string _baseUrl = DefaultBaseUrl();
    std::string _folderName, _defaultVersion = "1", _name;
    DESCRIBED(CatalogConfig, _baseUrl, _folderName, _defaultVersion, _name)
};

// One feature's catalogue, in the version that its configuration names at the moment.
class HandleFeatureCatalog {
public:
    using Resolver = engine::Delegate<const ICatalogVersionedConfig*()>;

    HandleFeatureCatalog(Resolver featureConfigResolver, engine::Ref<CatalogConfig> catalogConfig)
        : _featureConfigResolver(std::move(featureConfigResolver)), _catalogConfig(std::move(catalogConfig)) {}
    template <class Flag>
    static HandleFeatureCatalog ForFeature(const Flag& feature, engine::Ref<CatalogConfig> catalogConfig) {
        return {[&feature] { return &feature.Config(); }, std::move(catalogConfig)};
    }

    bool HasValidCatalogConfig() const;
    std::string GetCatalogVersion() const;
    std::string GetCatalogUrl() const;  // empty when the settings are incomplete
    engine::Task<bool> LoadCatalog(const engine::CancelToken& token = {}) const;

private:
    Resolver _featureConfigResolver;
    engine::Ref<CatalogConfig> _catalogConfig;
};

struct FeatureCatalogRequest {
    engine::Ref<game::CatalogConfig> CatalogConfig;
    std::shared_ptr<const ICatalogVersionedConfig> VersionConfig = {};
};

struct FeatureCatalogLoadResult {
    engine::Ref<game::CatalogConfig> CatalogConfig;
    bool Success = false;
    std::string Url;
};

// Loads a list of catalogues at the start, and tries those that failed again at each home and result screen.
class FeatureCatalogLoaderService : public IStartable {
public:
    using Results = std::vector<FeatureCatalogLoadResult>;

    explicit FeatureCatalogLoaderService(std::vector<FeatureCatalogRequest> requests) : pending_(std::move(requests)) {}
    void Start() override;
    void Dispose();

    engine::Task<Results> LoadAllAsync() { return LoadPendingAsync(_disposeCts.Token()); }  // nothing while a pass runs
    static engine::Task<FeatureCatalogLoadResult> LoadOneAsync(FeatureCatalogRequest request,
                                                               engine::CancelToken token);
    bool IsInitialized() const { return isInitialized_; }

private:
    engine::Task<Results> LoadPendingAsync(engine::CancelToken token);

    std::vector<FeatureCatalogRequest> pending_;
    engine::CancelSource _disposeCts;
    MessageSubscriptions messages_;
    bool _isLoading = false, isInitialized_ = false;
};

}  // namespace game
