#pragma once

namespace game {

// Says when something may come by itself: home or a result is there to stay, and neither a popup nor a tour is over it
// or waits. Between a tap on a song and the song nothing may, though home is still seen.
struct QuietScreen {
    static bool IsQuiet();
    static bool IsThere();     // home or a result, whatever is over it
    static bool IsHome();      // home, and quiet; no card counts there what a song has brought
    static bool IsSongList();  // home's first tab, and quiet
};

}  // namespace game
