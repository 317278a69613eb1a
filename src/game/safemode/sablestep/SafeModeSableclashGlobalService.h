#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/sablestep/maps/MapController.h"

namespace game::sablestep {

// Stays from the first scene of this game on until the player leaves it. It keeps the maps, with the difficulty chosen
// last, and knows which fight "Again" opens.
class SafeModeSableclashGlobalService final : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;
    static SafeModeSableclashGlobalService* Instance();
    static safemode::SafeModeSceneName& CurrentScene();  // the fight that was started last, or home

    std::vector<engine::Ref<MapController>> maps;
    static void SetLandscape(float delay);  // turns the screen as the open scene wants it
    DESCRIBED(SafeModeSableclashGlobalService, maps)

private:
    void OnCreated() override;
};

}  // namespace game::sablestep
