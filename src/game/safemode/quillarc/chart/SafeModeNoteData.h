#pragma once
#include "game/safemode/kit/effects/LaneShooterNotes.h"

namespace game::quillarc {

using safemode::TypeBlock;
using NoteType = safemode::SafeModeNoteType;

// One note of the chart. Play only asks when it comes; the wall does not follow lanes and blocks.
struct SafeModeNoteData : safemode::SafeModeNoteData {
    TypeBlock typeBlock = TypeBlock::Red;  // Diamond or X2 for special ones, which then have a subLane
};
using NoteRef = std::shared_ptr<SafeModeNoteData>;

struct SafeModeMidiData {
    std::string songName;
    float beatsPerMinute = 0, deltaTickPerQuarterNote = 0;
    int denominator = 0;  // a beat is 1/2^n of a whole note
    float delay = 0;
    std::map<int, std::vector<NoteRef>> notesData;  // the same notes, by lane
    std::vector<NoteRef> allNotes;                  // by time
};
using MidiDataRef = std::shared_ptr<SafeModeMidiData>;

}  // namespace game::quillarc
