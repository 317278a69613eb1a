#pragma once
#include "game/liveops/content/FeatureCatalogs.h"

namespace game {

// Loads the jukebox's catalogue once. A load that failed is tried again the next time somebody asks.
class SongSpinCatalogController {
public:
    explicit SongSpinCatalogController(HandleFeatureCatalog featureCatalog)
        : _featureCatalog(std::move(featureCatalog)) {}
    void Dispose() { life_.Cancel(); }

    bool IsCatalogLoaded() const { return _isCatalogLoaded; }
    engine::Task<bool> EnsureCatalogLoadedAsync() { return Ensure(life_.Token()); }
    engine::Task<> EnsureCatalogLoadedIfNeeded();

private:
    engine::Task<bool> Ensure(engine::CancelToken token);
    HandleFeatureCatalog _featureCatalog;
    bool _isCatalogLoaded = false, _isCatalogLoading = false;
    engine::CancelSource life_;
};

}  // namespace game
