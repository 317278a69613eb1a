#pragma once
#include "engine/base/types/Type.h"

namespace game::vellotap {

// A note as it stands in the file, in seconds.
struct NoteEntry {
    float StartTime = 0, EndTime = 0, TimeAppear = 0, Duration = 0;
    int Velocity = 0, NoteNumber = 0;
    std::string Pitch, ChannelName, TrackName;
    DESCRIBED(NoteEntry, StartTime, EndTime, TimeAppear, Duration, Velocity, NoteNumber, Pitch, ChannelName, TrackName)
};
// A note that says something about others, like the way on which they come.
struct NoteMarker {
    float StartTime = 0;
    int NoteNumber = 0;
    std::string Tag, Pitch;  // its track and its name
    DESCRIBED(NoteMarker, StartTime, NoteNumber, Tag, Pitch)
};
struct TempoEvent {
    float Bpm = 0, TimeSec = 0;
    DESCRIBED(TempoEvent, Bpm, TimeSec)
};

struct MidiParseResult {
    std::vector<NoteEntry> GameplayNotes;
    std::vector<NoteMarker> RelationMarkers;
    int TicksPerQuarterNote = 0;
    std::vector<TempoEvent> TempoChanges;
    std::vector<std::string> TrackNames;
    DESCRIBED(MidiParseResult, GameplayNotes, RelationMarkers, TicksPerQuarterNote, TempoChanges, TrackNames)
};

}  // namespace game::vellotap
