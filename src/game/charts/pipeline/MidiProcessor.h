#pragma once
#include <span>

#include "game/charts/NoteData.h"

namespace engine {
struct MidiEvent;
struct MidiTrack;
class TempoMap;
}  // namespace engine

namespace game {
class ISongData;
}

namespace game::midi {

class MidiDataProcessResult;

// What every processor may read while a chart is built.
struct MidiProcessingContext {
    const ISongData& SongData;
    std::span<const engine::MidiEvent> MidiTempoEvents;  // all meta events of the file, track after track
    std::map<std::string, const engine::MidiTrack*> MidiTracks;
    const engine::TempoMap& Tempo;
    float TickPerTile = 0;
};

// Processors run by rising priority; those of equal priority in the order they were added.
class IMidiProcessor {
public:
    virtual ~IMidiProcessor() = default;
    virtual int Priority() const = 0;
};

// Turns marked patterns of notes into special notes. It changes and removes notes, and never adds one.
class IMidiNoteProcessor : public IMidiProcessor {
public:
    bool IsConfigEnabled = false;
    virtual void Process(NoteList& notes, const MidiProcessingContext& context) = 0;
    virtual bool IsNoteValid(const NoteData& note) const = 0;
};

// Reads one thing from the events of the main track and stores it under its own key.
class IMidiDataProcessor : public IMidiProcessor {
public:
    virtual void Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context,
                         MidiDataProcessResult& result) = 0;
};

}  // namespace game::midi
