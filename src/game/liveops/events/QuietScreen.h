#pragma once

namespace game {

// Says when something may come by itself. Between a tap on a song and the song nothing may, though home is still seen.
struct QuietScreen {
    static bool IsThere();      // home or a result is there to stay, whatever is over it
    static bool IsUncovered();  // neither a popup nor a tour is over it, or waits
    static bool IsQuiet();      // nor are touches locked, and all that the last song has brought was told
    static bool IsHome();       // home, and quiet
    static bool IsSongList();   // home's first tab, and quiet
};

}  // namespace game
