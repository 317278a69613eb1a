#pragma once
#include "game/charts/MidiNoteParserResult.h"

namespace game {

struct ConfigSongDataItem;

// How fast the field scrolls at each moment of a song: a base speed, which may follow the song's tempo, times the speed
// of the song's track (a stretch with a speed of its own), times that of the round. It all but stands still while a big
// tile wants its taps. Times are game seconds.
class ScrollSpeed {
public:
    float scale = 1;  // of the round

    // Texts like "0;30;60" and "1;1.5;1".
    void SetTracks(std::string_view starts, std::string_view speeds, std::string_view songName);
    void SetBigTiles(const NoteList& notes);
    void SetBeginSpeed(const ConfigSongDataItem& song, float speed, float tileSizeY);
    void FollowTempo(double time);  // one step at a time
    void GoTo(double time);         // whether forwards or back

    float Base() const { return base_; }
    float GetCorrectSpeedByNoteTime(float noteAppear) const;  // the base speed at a later note
    float GetCameraSpeed(float beginSpeed, double time) const;
    int GetCurrentTrackIndex(double time) const;     // at the very start of a track: this one
    int GetTrackIndexBaseOnTime(double time) const;  // at the very start of a track: the one before
    float TrackStart(int index) const { return starts_.at(static_cast<std::size_t>(index)) / scale; }

    // The way from one moment to another, in units, however often the speed changes between them.
    double Distance(double from, double to) const;

private:
    std::size_t TrackAt(double playedTime) const;
    float base_ = 1.03125f;
    std::vector<TimedSpeed> tempo_;  // in played time
    std::size_t nextTempo_ = 0;
    float manualContentSpeed_ = 1;
    std::vector<float> starts_{0}, speeds_{1};         // of the tracks, in played time
    std::vector<std::pair<float, float>> bigTiles_{};  // when one is on the line, in played time
};

}  // namespace game
