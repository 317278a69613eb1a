#pragma once
#include <span>

#include "game/charts/MidiNoteParserResult.h"

namespace engine {
struct MidiEvent;
struct MidiTrack;
class MidiFile;
}  // namespace engine

namespace game {
class ISongData;
}

namespace game::midi {

// The tracks of a chart that have a meaning; all but the main one may be missing.
struct ChartTracks {
    const engine::MidiTrack* main = nullptr;
    const engine::MidiTrack* support = nullptr;   // more notes
    const engine::MidiTrack* relation = nullptr;  // moods
    const engine::MidiTrack* motif = nullptr;     // keeps notes on their lanes, in older charts

    // The main track's events, with those of the support track merged in.
    std::span<const engine::MidiEvent> Events(engine::MidiFile& file) const;
};

// Reads one format of a chart's main track. Used for one chart; throws when it cannot make sense of it.
class IMidiNoteParser {
public:
    virtual ~IMidiNoteParser() = default;
    virtual std::string_view Name() const = 0;
    virtual void ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                             const ChartCallbacks& callbacks) = 0;
};

}  // namespace game::midi
