#pragma once
#include "game/kit/composition/SceneSignals.h"

namespace game {

class Container;

// The outcome of a finished play: what was stored, and what was paid for it.
struct PlaySettlement {
    SongResultContext context;
    SongResultProcessedData data{};
    int coins = 0;
    bool isFresh = false;  // paid by this call; false when an earlier screen had done it
};

// The play that Counter holds, for the current song.
SongResultContext ResultContextOfPlay();

// Stores the play, announces it (which grants experience) and pays its coins, with the services that `scope` has; any
// of them may be missing. However many screens ask, a play is paid once: later calls get the first one's outcome.
PlaySettlement SettlePlay(Container* scope);

}  // namespace game
