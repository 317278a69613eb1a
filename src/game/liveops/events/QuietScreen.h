#pragma once
#include "game/kit/bus/MessageBus.h"

namespace game {

// Says when something may come by itself: home or a result is there to stay, and neither a popup nor a tour is over it
// or waits. Between a tap on a song and the song nothing may, though home is still seen.
class QuietScreen {
public:
    QuietScreen();
    bool IsQuiet() const;
    bool IsThere() const;     // home or a result, whatever is over it
    bool IsSongList() const;  // home's first tab, and quiet

private:
    engine::Object self_;  // its handlers end with it
    bool isLeaving_ = false;
    MessageSubscriptions messages_;
};

}  // namespace game
