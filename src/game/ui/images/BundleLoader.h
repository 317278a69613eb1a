#pragma once
#include "engine/scene/Component.h"
#include "game/assets/Resources2.h"

namespace game {

// The base of components that load one thing from a bundle.
class BundleLoader : public engine::Component {
public:
    std::string link;
    bool cacheInMemory = false;  // the loader answers later requests for it from memory
    DESCRIBED(BundleLoader, link, cacheInMemory)

protected:
    template <class T, class F>
    void Request(F arrived) {
        const auto request = Resources2::Load_AssetBundle<T>(link, {*this, std::move(arrived)});
        if (request && cacheInMemory) request->globalId = request->assetId;
    }
};

}  // namespace game
