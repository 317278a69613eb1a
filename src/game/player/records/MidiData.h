#pragma once
#include "engine/base/OrderedMap.h"

namespace game {

// What the game needs of a MIDI file: its measure and its notes. Unused in the game.
struct MidiData {
    struct NoteData {
        float timeAppear = 0;
        int nodeID = 0;
        float duration = 0;
        int durationInTick = 0, tickAppear = 0;
        float volume = 0;
        DESCRIBED(NoteData, timeAppear, nodeID, duration, durationInTick, tickAppear, volume)
    };
    std::string songName;
    float beatsPerMinute = 0, deltaTickPerQuarterNote = 0;
    int denominator = 0;
    float delay = 0;
    engine::OrderedMap<int, std::vector<NoteData>> notesData;
    DESCRIBED(MidiData, songName, beatsPerMinute, deltaTickPerQuarterNote, denominator, delay, notesData)
};

}  // namespace game
