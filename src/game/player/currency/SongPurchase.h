#pragma once
#include "engine/time/Routine.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Entity;
}

namespace game {

class SignalBus;

// Buys songs with coins. They all cost the same.
struct SongPurchase {
    static int Price();

    // Whether the first song after the lesson is sold, for the coins that the lesson has paid, and not a gift.
    static bool IsFirstSold();
    static bool IsFirstDue(const ConfigSongDataItem& song);  // the player has yet to buy it

    // Makes the song the player's, and lets the coins fly to the button. Answers whether they sufficed.
    static bool Buy(const ConfigSongDataItem& song, const std::string& reason, engine::Entity& button,
                    SignalBus* signals);
    static engine::Wait UntilCoinsArrive();  // a button that also starts the song shows first what it took
};

}  // namespace game
