#include "game/liveops/songrace/SongRaceCatalogController.h"

#include "platform/addressables/Addressables.h"

namespace game {

engine::Task<> SongRaceCatalogController::EnsureCatalogLoadedIfNeeded() {
    const bool isComplete = isCatalogLoaded_ && isBundlePreDownloaded_;
    if (!loading_ || (loading_.Done() && !isComplete)) loading_ = Load(life_.Token());
    return loading_;
}

engine::Task<> SongRaceCatalogController::Load(engine::CancelToken token) {
    if (!isCatalogLoaded_ && featureCatalog_.HasValidCatalogConfig())
        isCatalogLoaded_ = co_await featureCatalog_.LoadCatalog(token);
    if (!isCatalogLoaded_ || isBundlePreDownloaded_) co_return;
    isBundlePreDownloaded_ = co_await platform::TheAddressables().DownloadDependencies("SongRaceTutorialPopup");
}

}  // namespace game
