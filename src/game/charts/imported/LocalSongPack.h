#pragma once
#include "engine/base/types/Type.h"

namespace game {

struct ConfigSongDataItem;

// The player's own songs, as one pack of the song lists that unfolds.
struct LocalSongPack {
    struct LocalSongItem {
        int id = 0;
        int index = 0;  // its place in the pack, from 1
        std::string songName, urlNoteData;
        std::string urlAudioFile;      // "file://" and the path
        std::string escapedAudioFile;  // likewise, of one that is not UTF-8; else empty
        std::string songTrackClip;
        std::shared_ptr<ConfigSongDataItem> configSongDataItem;
        DESCRIBED(LocalSongItem, id, songName, urlNoteData, urlAudioFile, escapedAudioFile, songTrackClip)
    };
    struct LocalSongPackData {
        bool isExpanded = false;
        int index = 0;
        std::vector<std::shared_ptr<LocalSongItem>> songDataItems;  // the newest first
        DESCRIBED(LocalSongPackData, songDataItems)
    };
};

}  // namespace game
