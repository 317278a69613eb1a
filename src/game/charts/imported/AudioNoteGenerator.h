#pragma once
#include "engine/time/Task.h"
#include "game/charts/NoteData.h"

namespace engine {
class Clip;
}

namespace game {

// Makes the charts of the player's own songs from their sound. A chart is made once and kept in the data folder.
class AudioNoteGenerator {
public:
    // A kept chart; also the form of its file.
    struct SaveNoteData {
        int bpm = 60;
        float duration = 0;  // of the song
        std::vector<NoteData> data;
        DESCRIBED(SaveNoteData, bpm, duration, data)
    };
    struct Chart {
        engine::Ref<engine::Clip> clip;
        NoteList notes;
        int bpm = 60;
    };

    static bool HasNoteData(const std::string& path);

    // The song ready to play. Both throw what is wrong with the file.
    static engine::Task<Chart> GetNoteData(std::string path);
    // Only makes sure that there is a chart.
    static engine::Task<> CreateNoteData(std::string path);

    // The chart that was asked for last.
    static SaveNoteData& CurrentNoteData();
};

}  // namespace game
