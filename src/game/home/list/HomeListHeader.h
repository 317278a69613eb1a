#pragma once
#include "game/songlists/list/CellView.h"

namespace game {

// The first row of the home list (templates/home/ListHeader): a column of whatever features put there. The list
// gives it as much room as those that are shown need.
class HomeListHeader : public CellView {
    DESCRIBED(HomeListHeader)
    void OnLateFrame() override;
};

}  // namespace game
