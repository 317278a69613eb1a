#pragma once
#include "game/ui/views/layers/SVManager.h"

namespace game {

// The layer of what lies over popups.
class OverlayViewCtrl : public SVManager {
    DESCRIBED(OverlayViewCtrl)
};

}  // namespace game
