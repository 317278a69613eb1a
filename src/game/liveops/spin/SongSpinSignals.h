#pragma once
#include "engine/base/DateTime.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct TimerUpdatedSignal {  // each frame while the jukebox rests, and once when it has
    engine::TimeSpan RemainingTime;
};
struct SongSpinButtonClickedSignal {
    bool IsSpinButton = false;  // else one that closes
};
struct SongSpinResultRevealedSignal {
    SongPtr ResultSong;
};

}  // namespace game
