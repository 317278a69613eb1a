#pragma once
#include "engine/base/types/Type.h"

namespace game::tamborel {

// What flies: each kind is an instrument of the song's drums.
enum class NoteType : int { Wait = 0, Drum = 1, Snare = 2, Cymbal = 3, Tambourine = 4, Maracas = 5 };
DESCRIBED_ENUM(NoteType, Wait, Drum, Snare, Cymbal, Tambourine, Maracas)

struct NoteData {
    int NodeID = 0;     // number in the chart file
    int NoteOrder = 0;  // place in the list
    tamborel::NoteType NoteType = NoteType::Wait;
    std::string SpawnPositionID;  // "A", "B" or "C"
    int MidiTimeOn = 0, MidiDuration = 0, Velocity = 0;
    float TimeAppear = 0, RealDuration = 0;  // seconds
    float Duration = 0;                      // 0 for a short one
};
using NoteDataRef = std::shared_ptr<const NoteData>;

// One cue of the background's effects.
struct VFXNoteData {
    int MidiTimeOn = 0;
    float TimeAppear = 0, Duration = 0;
    float TimeEnd = 0;  // 0 for a burst
    std::string Key;
    int VFXIndex = 0;
    bool IsOffEvent = false;  // stops a loop
};

struct VFXNoteFrame {
    float TimeAppear = 0;
    std::vector<VFXNoteData> VFXNotes;
};

struct LevelMidiParseResult {
    std::vector<NoteDataRef> NoteData;  // in the order of their ends
    std::vector<VFXNoteFrame> VFXNoteFrames;
    bool HasTempo = true;  // otherwise 120 beats a minute were taken
};

}  // namespace game::tamborel
