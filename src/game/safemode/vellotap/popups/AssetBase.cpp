/*
 * Releases the asset an object was made from when it is destroyed, unless releaseOnDestroy is off.
 */
#include "game/safemode/vellotap/popups/AssetBase.h"

#include "game/safemode/vellotap/services/AssetSupport.h"

namespace game::vellotap {

void AssetBase::OnDestroyed() {
    if (releaseOnDestroy) AssetSupport::Release(assetPath, assetName, assetType);
}

}  // namespace game::vellotap
