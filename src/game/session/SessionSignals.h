#pragma once
// Signals within a play scene that tell how a play goes.
#include "engine/base/types/Ref.h"

namespace game {

class TileStart;

struct TilesetAppliedSignal {
    engine::Ref<game::TileStart> TileStart;  // shows what tiles look like now
};
struct GameplayReadySignal {};  // the first tap may come
struct StageChangedSignal {     // of the combo
    int StageIndex = 0;
};

}  // namespace game
