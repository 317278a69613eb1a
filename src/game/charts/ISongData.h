#pragma once
#include <vector>

namespace game {

// The part of a song that is played, in chart seconds. A bound of 0 is open.
struct SongWindow {
    float startTime = 0;
    float endTime = 0;
    bool IsSet() const { return startTime != 0 || endTime != 0; }
};

// What a chart needs to know of its song. A song is cut into clips; each is played at a speed of its own.
class ISongData {
public:
    virtual ~ISongData() = default;
    virtual const std::vector<float>& SongTrackSpeed() const = 0;
    virtual const std::vector<float>& SongTrackClip() const = 0;        // where each clip starts, in chart time
    virtual float NoteTimeUnit() const = 0;                             // milliseconds of one tile
    virtual const std::vector<float>& SongTrackClipScaled() const = 0;  // where each clip starts, in played time
    virtual float BeginDistanceBySecond() const = 0;
    virtual SongWindow Window() const { return {}; }
};

}  // namespace game
