#pragma once

namespace game {

struct ConfigSongDataItem;

// What others ask of the cards of songs.
struct SongCardUGUI {
    static bool CheckSongUnlock(const ConfigSongDataItem& song);
    static void UnlockSong(const ConfigSongDataItem& song);  // gives it a record, and saves that at once
};

}  // namespace game
