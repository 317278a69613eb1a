#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// A switch that shows one child while it is on and another while it is off.
class ToggleOnOff : public TappedComponent {
public:
    engine::Ref<engine::Entity> onChild, offChild;
    DESCRIBED(ToggleOnOff, onChild, offChild)

private:
    void OnFirstFrame() override;
    void OnTap() override;
};

}  // namespace game
