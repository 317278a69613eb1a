#pragma once
#include "engine/base/types/Type.h"

namespace game::vellotap {

// A song of the sheet.
struct SongData {
    std::string Id, Title, Artist, Mp3Url, MidiUrl;
    int LevelUnlock = 0;  // 1: open, offered early; 0: open; -1: opened by a video
    std::string UrlSongCover;
    float Speed = 0;  // how fast its notes come, in units a second
    std::string Difficulty, UrlPreview, ThemeID;
};
using SongRef = std::shared_ptr<const SongData>;

// The song list of this run, and the song that was chosen to play.
struct SongListManager {
    using Songs = std::vector<SongRef>;
    static const std::optional<Songs>& SongList();  // nothing until a sheet was read
    static SongRef& songDataCurrent();

    static void SetTSV(std::string_view text);
    // A header, then a song a row: id, title, artist, midiUrl, mp3Url, levelUnlock, speed, cover, difficulty, preview,
    // themeID. Missing last cells are empty; a row that makes no sense is left out, with a line in the log.
    static Songs ParseTSV(std::string_view text);
};

}  // namespace game::vellotap
