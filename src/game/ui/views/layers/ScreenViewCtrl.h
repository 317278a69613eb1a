#pragma once
#include "game/ui/views/layers/SoleViewCtrl.h"

namespace game {

// The layer of screens.
class ScreenViewCtrl : public SoleViewCtrl<ScreenViewCtrl, TypeView::SCREEN> {
    DESCRIBED(ScreenViewCtrl)
};

}  // namespace game
