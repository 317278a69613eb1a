#pragma once
#include "game/kit/composition/SceneSignals.h"

namespace game {

class Container;
class SignalBus;

// The outcome of a finished play: what was stored, and what is paid for it.
struct PlaySettlement {
    SongResultContext context;
    SongResultProcessedData data;
    int coins = 0;
    int perfectHits = 0;         // counted by the quests of the day
    bool hasHeadphones = false;  // counted by them, too
    bool isFresh = false;        // paid by this call; false when an earlier screen had done it
    DESCRIBED(PlaySettlement, context, data, coins, perfectHits, hasHeadphones)
};

// What the play that Counter holds has earned: 1 to 3 stars, 4 to 6 with as many crowns. The last ones are won with the
// last tile of a round, and shown when its sound is over.
int StarsOfPlay();
// The result of that play of the current song.
SongResultContext ResultContextOfPlay();

// Each round of a play is stored when its last tile is settled, once more at its end if that has brought more, and with
// it, in one write, what the play has earned so far. That is paid once, in one piece: by SettlePlay on the screen that
// shows the result or, if the play never came so far (the game was killed, or the player left it another way), when
// home opens or the next play is stored. So whoever has the stars gets the pay.
//
// All of them work with the services that `scope` has; any of them may be missing.

void StoreRound(Container* scope);  // does nothing once the play has been paid
// Reports a song of the lava quest to the quest, in place of the profile. Later calls for the same play do nothing.
void StoreEventSong(SignalBus* signals);
// Stores the rest of the play, announces it (which grants experience) and pays its coins. However many screens ask, a
// play is paid once: later calls get the first one's outcome.
PlaySettlement SettlePlay(Container* scope);
// Pays what is still owed when home opens, unless home is to show that play's result.
void SettleAtHome(Container* scope);
// A play's record is stored, and its pay is still to come.
bool IsPayOwed();

}  // namespace game
