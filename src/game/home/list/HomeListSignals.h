#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Another tab of the home list was chosen.
struct HomeSongListFilterSignal {
    std::string FilterID;
};

}  // namespace game
