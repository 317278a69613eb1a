#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// An empty screen.
class BeginPanel final : public BasePanel {
public:
    void ShowMe() override { engine::Log("BeginPanel Show Call"); }
    void HideMe() override {}
    DESCRIBED(BeginPanel)
};

}  // namespace game::tabbyfray
