#pragma once
#include "engine/web/WebRequest.h"

namespace game {

struct ConfigSongDataItem;

// The chart or the sound of a song, and where it is to be had: on the device if it was kept or came with the game.
struct SongFile {
    static SongFile Find(std::string name, float version, const std::string& address);
    static SongFile ChartOf(const ConfigSongDataItem& song);
    static SongFile AudioOf(const ConfigSongDataItem& song);
    static bool AreBothInReach(const ConfigSongDataItem& song);  // so that it can be played now

    std::string name;     // in the data folder
    std::string address;  // the song's own
    std::string url;      // what to ask for
    bool isLocal = false;

    bool IsInReach() const;  // it is here, or there is a network
    std::string Path() const;
    void Keep(const engine::WebRequest& answer) const;  // unless it is here already
    void Forget() const;                                // it is damaged: the next try fetches it anew
    // What sounds is kept; what does not is forgotten, and null.
    engine::Clip* TakeClip(const engine::WebRequest& answer) const;
};

}  // namespace game
