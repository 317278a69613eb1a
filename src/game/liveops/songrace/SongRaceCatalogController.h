#pragma once
#include "game/liveops/content/FeatureCatalogs.h"

namespace game {

// Loads the race's catalogue once, and the rules' bundle with it. Without them the race shows what it came with.
class SongRaceCatalogController {
public:
    explicit SongRaceCatalogController(const HandleFeatureCatalog& featureCatalog) : featureCatalog_(featureCatalog) {}
    void Dispose() { life_.Cancel(); }

    engine::Task<> EnsureCatalogLoadedIfNeeded();  // those who come meanwhile wait for the same load
    bool IsCatalogLoaded() const { return isCatalogLoaded_; }

private:
    engine::Task<> Load(engine::CancelToken token);

    const HandleFeatureCatalog featureCatalog_;
    engine::CancelSource life_;
    engine::Task<> loading_;
    bool isCatalogLoaded_ = false, isBundlePreDownloaded_ = false;
};

}  // namespace game
