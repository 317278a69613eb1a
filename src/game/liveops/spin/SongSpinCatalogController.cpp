#include "game/liveops/spin/SongSpinCatalogController.h"

#include "game/kit/logging/LogV2.h"

namespace game {

engine::Task<> SongSpinCatalogController::EnsureCatalogLoadedIfNeeded() {
    if (!_isCatalogLoaded && !_isCatalogLoading) co_await EnsureCatalogLoadedAsync();
}

engine::Task<bool> SongSpinCatalogController::Ensure(engine::CancelToken token) {
    if (_isCatalogLoading) co_await engine::Until([this] { return !_isCatalogLoading; });
    if (_isCatalogLoaded) co_return true;
    if (!_featureCatalog.HasValidCatalogConfig()) {
        LogV2::LogWarning("[SongSpin] Catalog config is missing/invalid. Skip loading SongSpin catalog.");
        co_return false;
    }
    _isCatalogLoading = true;
    try {
        _isCatalogLoaded = co_await _featureCatalog.LoadCatalog(token);
        if (_isCatalogLoaded)
            LogV2::Log("[SongSpin] Versioned catalog loaded from: " + _featureCatalog.GetCatalogUrl());
        else LogV2::LogWarning("[SongSpin] Versioned catalog load failed.");
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        LogV2::LogWarning(std::string("[SongSpin] Catalog load exception: ") + error.what());
    }
    _isCatalogLoading = false;
    co_return _isCatalogLoaded;
}

}  // namespace game
