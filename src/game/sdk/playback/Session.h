#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// One hearing of a song, as analytics follows it.
class Session {
public:
    explicit Session(const ConfigSongDataItem& song);
    const std::string GUID;
    int NoteCount = 0;
    int numContinue = 0;     // revives taken
    int ThresholdIndex = 0;  // the next threshold to report (AnalyticsTrackingPlayback)
    float startOffset = 0;   // seconds of the song, where the play began

    std::function<double()> position = nullptr;  // seconds of the song
    double PlaybackPosition() const { return position ? position() : 0; }
    const std::string& ContentUrl() const { return url_; }
    const std::string& SongName() const { return songName_; }

    void LogStart(const std::string& startType) const;
    void LogEnd(const std::string& reason) const;
    void Pause(const std::string& reason) const;
    void Resume(const std::string& reason) const;
    void Stop(const std::string& reason);  // once

private:
    std::string url_, songName_;
    bool isOver_ = false;
};

}  // namespace game
