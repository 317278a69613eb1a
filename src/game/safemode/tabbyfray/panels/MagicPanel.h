#pragma once
#include "game/safemode/tabbyfray/ui/TextPanel.h"

namespace game::tabbyfray {

// Tells the hero that all cats drum with him.
class MagicPanel final : public TextPanel {
public:
    void UpdatePanelText() override { SetText("TxtHelp", 10600); }
    DESCRIBED(MagicPanel)
};

}  // namespace game::tabbyfray
