#pragma once
#include "engine/scene/World.h"

namespace game {

class AddressablesLoader;
class FeatureConfig;
class GameConfigManager;
class GameInfo;
class OffloadFeaturesManager;

// Where the whole game finds what there is one of. Made from the template config/Singleton once the first scene is
// there, or when that asks for a service; services that live for the whole run are components of it or of the objects
// below it.
class Singleton : public engine::Component {
public:
    static game::GameConfigManager& GameConfigManager();
    static game::GameInfo& GameInfo();                              // game/config/app/GameInfo.h
    static const game::FeatureConfig& FeatureConfig();              // game/config/features/FeatureConfig.h
    static game::AddressablesLoader& AddressablesLoader();          // game/assets/addressables/AddressablesLoader.h
    static game::OffloadFeaturesManager& OffloadFeaturesManager();  // game/assets/offload/OffloadFeaturesManager.h

    // Null when the template has none.
    template <class T>
    static T* Service() {
        const Singleton* live = Live();
        return live ? live->Owner().GetBelow<T>() : nullptr;
    }

    DESCRIBED(Singleton)

private:
    void OnCreated() override;
    static Singleton* Live();
    template <class T>
    static T& NeedService();
};

}  // namespace game
