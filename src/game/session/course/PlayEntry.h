#pragma once

namespace game {

struct ConfigSongDataItem;

// What the rest of the game is to know, or to forget, when the player comes to play a song.
struct PlayEntry {
    static void LeaveMenusBehind();
    static void CompleteRecord(const ConfigSongDataItem& song);  // one older than the multiplier of scores
    static void RememberBest(const ConfigSongDataItem& song);    // for the result to compare with
    static void RecordSong(const ConfigSongDataItem& song);      // from here on it has a record, however it ends
    static void OfferPerfectArea();                              // once, after some songs, in its experiment
};

}  // namespace game
