#pragma once
#include "game/kit/services/RuvGDKServiceSO.h"

namespace game {

// Starts the services that its asset lists once the first scene is there, and hands them out by their class.
class RuvGDKServiceLoader : public engine::Asset {
public:
    static RuvGDKServiceLoader* Instance();  // the one loaded last
    void InitializeServices();

    // By exactly this class; the first of several.
    template <class T>
    T* GetService() const {
        for (const engine::Ref<RuvGDKServiceSO>& asset : services) {
            if (!asset || !asset->Service()) continue;
            IRuvGDKService* service = asset->Service().get();
            if (typeid(*service) == typeid(T)) return static_cast<T*>(service);
        }
        return nullptr;
    }

    std::vector<engine::Ref<RuvGDKServiceSO>> services;  // in the order they start
    DESCRIBED(RuvGDKServiceLoader, services)

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace game
