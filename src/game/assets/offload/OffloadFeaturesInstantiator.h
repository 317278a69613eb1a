#pragma once
#include "game/assets/offload/DependencyInjector.h"
#include "game/assets/smart/AssetReference.h"
#include "game/config/app/GameInfo.h"
#include "platform/addressables/LoadHandle.h"

namespace game {

// Holds the place of an effect in a scene. When that is to be shown, it is loaded, put beside this object and handed
// the things of the scene that it needs.
class OffloadFeaturesInstantiator : public engine::Component {
public:
    DESCRIBED(OffloadFeaturesInstantiator, _featureType, _prefabReference, _instantiateOnStartup, _persistAcrossScenes,
              _dependenciesTable)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnAppQuit() override { Release(); }
    engine::Task<> Instantiate();
    void OnPrefabInstantiated(engine::Entity* instance);  // null: it could not be loaded
    void Release() { std::exchange(handle_, {}).Release(); }

    OffloadFeatureType _featureType = OffloadFeatureType::None;
    AssetReference _prefabReference;
    bool _instantiateOnStartup = true;
    bool _persistAcrossScenes = false;  // its template stays loaded
    DependencyInjector::Dependencies _dependenciesTable;
    platform::LoadHandle handle_;
};

}  // namespace game
