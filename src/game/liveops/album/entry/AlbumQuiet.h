#pragma once
#include "game/ui/views/SV_Root.h"

namespace game {

// Whether a popup, screen or overlay of the view framework is shown: the album waits until there is none.
inline bool IsViewShown() {
    const SV_Root& views = SV_Root::Instance();
    return views.HavePopup() || views.HaveScreen() || views.HaveOverlay() || views.HavePopupOrScreen();
}

}  // namespace game
