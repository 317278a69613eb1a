#pragma once
#include "game/charts/ChartRules.h"
#include "game/charts/older/MidiNoteParserBase.h"

namespace game::midi {

// The older reading of charts whose main track is called "main2", and the one that steps in when another parser fails.
// Most of its rules are switched by the game's settings.
class MidiParserMainTrack2 : public MidiNoteParserBase {
public:
    MidiParserMainTrack2(ChartRules rules, ChartSession& session)
        : MidiNoteParserBase(session), rules_(std::move(rules)) {}
    std::string_view Name() const override { return "MidiParserMainTrack2"; }
    void ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                     const ChartCallbacks& callbacks) override;

private:
    void QueueTutorials(const NoteList& notes) const;

    ChartRules rules_;
};

}  // namespace game::midi
