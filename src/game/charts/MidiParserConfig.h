#pragma once
#include <memory>
#include <vector>

namespace game::midi {

class IMidiNoteProcessor;

// The special notes that a chart may hold; the others stay plain.
struct ChartNoteKinds {
    bool SlideTile = false;
    bool WavyAndFlickNote = false;
    bool TraceNote = false;
    bool AllLaneFlickNote = false;
    bool AllLaneStrongNote = false;
    bool ReplaceStrongNoteWithSingle = false;
    bool SpamNote = false;

    static ChartNoteKinds All();
};

// How the current parser reads a chart.
struct MidiParserConfig {
    std::vector<std::shared_ptr<IMidiNoteProcessor>> NoteProcessors;
};

MidiParserConfig MakeMidiParserConfig(const ChartNoteKinds& kinds);

}  // namespace game::midi
