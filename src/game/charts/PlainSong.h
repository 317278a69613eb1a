#pragma once
#include "game/charts/ISongData.h"

namespace game {

// A song played from its start to its end at its own speed. Unused in the game.
class PlainSong : public ISongData {
public:
    explicit PlainSong(float noteTimeUnit) : noteTimeUnit_(noteTimeUnit) {}
    const std::vector<float>& SongTrackSpeed() const override { return speeds; }
    const std::vector<float>& SongTrackClip() const override { return clips; }
    float NoteTimeUnit() const override { return noteTimeUnit_; }
    const std::vector<float>& SongTrackClipScaled() const override { return clipsScaled; }
    float BeginDistanceBySecond() const override { return beginDistance; }
    SongWindow Window() const override { return window; }

    std::vector<float> speeds{1}, clips{0}, clipsScaled{0};
    float beginDistance = 1500;
    SongWindow window;

private:
    float noteTimeUnit_;
};

}  // namespace game
