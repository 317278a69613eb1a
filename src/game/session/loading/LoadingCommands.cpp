// What a play script may do to a built-in song, to see how loading copes.
//
//     do address canon-in-d chart https://songs.noctavia.example/lost.mid     or "audio", for its sound
//     do preview canon-in-d                                                   as its card would
#include "engine/host/ScriptCommands.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/table/BuiltInSongs.h"

namespace game {
namespace {

using Words = std::span<const std::string>;

SongPtr Named(Words words, std::size_t count) {
    const SongPtr song = words.size() == count ? FindBuiltInSong(words[0]) : nullptr;
    if (!song) throw std::runtime_error(std::to_string(count) + " words are wanted, the first a built-in song");
    return song;
}

void ChangeAddress(Words words) {
    const SongPtr song = Named(words, 3);
    if (words[1] == "chart") song->musicaliztionMidi = words[2];
    else if (words[1] == "audio") song->urlAudioFile = words[2];
    else throw std::runtime_error("a song has a chart and an audio");
}

void Preview(Words words) { PlaySongPreviewManager::Instance().PlayPreview(Named(words, 1)); }

AT_LOAD(engine::AddScriptCommand("address", &ChangeAddress) && engine::AddScriptCommand("preview", &Preview));

}  // namespace
}  // namespace game
