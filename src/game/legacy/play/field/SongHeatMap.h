#pragma once
#include "engine/base/math/Math.h"

namespace game {

// Where on the screen the tiles of a song are tapped. Each tap is a line of the log, under the name of its part.
class SongHeatMap {
public:
    void SetSongHeatMap(int songId);
    void LogEventHitMap(int track, engine::Vec3 position, float time);  // seconds of the play

private:
    std::string song_, event_;
    int track_ = -1;
};

}  // namespace game
