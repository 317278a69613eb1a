#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// One hearing of a song, as analytics follows it.
class Session {
public:
    explicit Session(const ConfigSongDataItem& song);
    const std::string GUID;
    int numContinue = 0;  // revives taken

    std::function<double()> position = nullptr;  // seconds of the song
    void LogStart(const std::string& startType) const;
    void LogEnd(const std::string& reason) const;
    void Stop(const std::string& reason);  // once

private:
    void Log(const char* event, const char* why, const std::string& reason) const;
    std::string url_, songName_;
    bool isOver_ = false;
};

}  // namespace game
