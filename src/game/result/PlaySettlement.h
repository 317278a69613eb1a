#pragma once
#include "game/kit/composition/SceneSignals.h"

namespace game {

class Container;

// The outcome of a finished play: what was stored, and what is paid for it.
struct PlaySettlement {
    SongResultContext context;
    SongResultProcessedData data;
    int coins = 0;
    int perfectHits = 0;         // for the quests of the day
    bool hasHeadphones = false;  // likewise
    bool isFresh = false;        // paid by this call; false when an earlier screen had done it
    DESCRIBED(PlaySettlement, context, data, coins, perfectHits, hasHeadphones)
};

// The play that Counter holds, for the current song.
SongResultContext ResultContextOfPlay();

// Each round of a play is stored when it ends, and with it, in one write, what the play has earned so far. That is paid
// once, in one piece: by SettlePlay on the screen that shows the result or, if the play never came so far (the game was
// killed, or the player went on with another song), by SettleEarlierPlay. So whoever has the stars gets the pay.
//
// All of them work with the services that `scope` has; any of them may be missing.

void StoreRound(Container* scope);
// Stores the rest of the play, announces it (which grants experience) and pays its coins. However many screens ask, a
// play is paid once: later calls get the first one's outcome.
PlaySettlement SettlePlay(Container* scope);
// Pays what a play before the present one is still owed. Home and the first round of each play see to it.
void SettleEarlierPlay(Container* scope);

}  // namespace game
