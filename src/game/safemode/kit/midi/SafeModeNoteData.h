#pragma once
#include "engine/base/types/Type.h"

namespace game::safemode {

enum class SafeModeNoteType : int { Normal = 0, Long = 1, Slide = 2, Dual = 3 };
DESCRIBED_ENUM(SafeModeNoteType, Normal, Long, Slide, Dual)

// One note of a small game's chart.
struct SafeModeNoteData {
    float timeAppear = 0;  // seconds from the song's start
    int nodeID = 0;        // its number in the chart file
    float duration = 0;
    int durationInTick = 0, tickAppear = 0;
    float volume = 0;  // 0 to 1
    int lane = -1, subLane = -1;
    SafeModeNoteType noteType = SafeModeNoteType::Normal;
    float prepareTime = 0, triggerTime = 0;  // seconds; only some games use them
};

struct SafeModeMidiData {
    std::string songName;
    float delay = 0, beatsPerMinute = 0, deltaTickPerQuarterNote = 0;
    int denominator = 0;                                     // a beat is 1/2^n of a whole note
    std::map<int, std::vector<SafeModeNoteData>> notesData;  // by lane
    std::vector<SafeModeNoteData> allNotes;                  // by time
};

}  // namespace game::safemode
