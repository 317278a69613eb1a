#pragma once
#include "game/charts/MidiNoteParserResult.h"

namespace game {

struct ConfigSongDataItem;

// Makes a song ready to be played: reads its chart, and what the chart says about its speed and moods.
class LevelLoader2 {
public:
    // A song the game is delivered with, by the name of its files: "ode-to-joy". Null when there is none.
    static std::shared_ptr<ConfigSongDataItem> FindSong(std::string_view name);

    // Its recording, which harder charts share. Nothing when there is none.
    static std::optional<std::string> FindSound(const ConfigSongDataItem& song);

    // Empty when there is no chart; the log says why.
    static NoteList PrepareNoteData(ConfigSongDataItem& song);
};

}  // namespace game
