#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// A panel with texts, which follow the language while it is shown.
class TextPanel : public BasePanel {
public:
    void ShowMe() override {
        UpdatePanelText();
        FollowLanguage(true);
        Owner().SetActive(true);
    }
    void HideMe() override {
        FollowLanguage(false);
        Owner().SetActive(false);
    }
    DESCRIBED(TextPanel)
};

}  // namespace game::tabbyfray
