#pragma once
#include "game/safemode/vellotap/kit/BaseObject.h"

namespace game::vellotap {

enum class AssetType : int { Addressable, AssetBundle, Resource };
DESCRIBED_ENUM(AssetType, Addressable, AssetBundle, Resource)

// An object that knows of which asset it was made, and lets go of that when it ends.
class AssetBase : public BaseObject {
public:
    std::string assetPath, assetName;
    AssetType assetType = AssetType::Addressable;
    bool releaseOnDestroy = true;
    DESCRIBED(AssetBase, assetPath, assetName, assetType, releaseOnDestroy)

protected:
    void OnDestroyed() override;
};

}  // namespace game::vellotap
