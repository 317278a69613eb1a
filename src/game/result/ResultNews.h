#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Routine.h"

namespace game {

// What a song has brought, and the player has still to be shown. Each part that will show some of it is entered until
// it has: the card with the result, the notes that fly into the jar. What opens by itself waits for them (QuietScreen).
struct ResultNews {
    static void Add(const engine::Object& teller);  // counts no longer once it is destroyed
    static void Remove(const engine::Object& teller);
    static bool IsLeft(const engine::Object* besides = nullptr);

    // For what comes at once when there is no news. After news a new level and its tour go before it, too; another
    // screen ends the wait.
    static engine::Routine UntilTold();
};

}  // namespace game
