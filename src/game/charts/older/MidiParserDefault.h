#pragma once
#include "game/charts/older/MidiNoteParserBase.h"

namespace game::midi {

// Reads charts whose main track is called "main". Every rule holds for every song.
class MidiParserDefault : public MidiNoteParserBase {
public:
    explicit MidiParserDefault(ChartSession& session) : MidiNoteParserBase(session) {}
    std::string_view Name() const override { return "MidiParserDefault"; }
    void ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                     const ChartCallbacks& callbacks) override;
};

}  // namespace game::midi
