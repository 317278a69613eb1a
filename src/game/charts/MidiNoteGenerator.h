#pragma once
#include <cstdint>
#include <span>

#include "game/charts/ChartRules.h"
#include "game/charts/ChartSession.h"

namespace engine {
class MidiFile;
}  // namespace engine

namespace game {

class ISongData;
namespace midi {
struct ChartTracks;
class IMidiNoteParser;
}  // namespace midi

// Makes the notes of a song from its chart file. Chooses the parser by the names of the file's tracks; where that one
// fails, an older parser steps in. Everything happens within the call, and is told through the callbacks.
class MidiNoteGenerator {
public:
    MidiNoteGenerator(midi::ChartRules rules, ChartSession& session);

    void GenerateNotes(std::span<const std::uint8_t> source, const ISongData* songItem,
                       const ChartCallbacks& callbacks);

    unsigned BPM = 0;  // of the chart read last

private:
    void ReadTempo(const engine::MidiFile& file);
    std::unique_ptr<midi::IMidiNoteParser> MakeParser(const midi::ChartTracks& tracks) const;
    void Parse(engine::MidiFile& file, const midi::ChartTracks& tracks, const ISongData& song,
               const ChartCallbacks& callbacks);

    midi::MidiParserConfig config_;
    midi::ChartRules rules_;
    ChartSession& session_;
};

}  // namespace game
