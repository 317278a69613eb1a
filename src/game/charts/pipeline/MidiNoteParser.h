#pragma once
#include "game/charts/midi/IMidiNoteParser.h"
#include "game/charts/pipeline/MidiProcessingPipeline.h"

namespace game::midi {

struct MidiParserConfig;

// Reads the current chart format, whose main track is called "main2".
class MidiNoteParser : public IMidiNoteParser {
public:
    explicit MidiNoteParser(const MidiParserConfig& config);
    std::string_view Name() const override { return "MidiNoteParser"; }
    void ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                     const ChartCallbacks& callbacks) override;

private:
    void Parse(std::span<const engine::MidiEvent> events, const MidiProcessingContext& context,
               const ChartCallbacks& callbacks) const;

    MidiProcessingPipeline pipeline_;
};

// Deletes notes that repeat the one before them.
void RemoveDuplicates(NoteList& notes);

}  // namespace game::midi
