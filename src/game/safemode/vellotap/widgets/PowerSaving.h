#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Halves the frame rate while nobody touches the screen. Unused in the game.
class PowerSaving final : public engine::Component {
public:
    void SavePowerMode(bool save);
    DESCRIBED(PowerSaving, SavePowerMode)

private:
    void OnFrame() override;
    bool _savingPower = false;
};

}  // namespace game::vellotap
