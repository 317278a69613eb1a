#pragma once
#include "game/charts/ChartSession.h"
#include "game/charts/midi/IMidiNoteParser.h"
#include "game/charts/midi/TempoMap.h"

namespace game::midi {

// What the two older parsers share: they read everything themselves, without processors.
class MidiNoteParserBase : public IMidiNoteParser {
protected:
    explicit MidiNoteParserBase(ChartSession& session) : session_(session) {}

    // What a chart file says before its notes are looked at one by one.
    struct Reading {
        std::vector<MidiEvent> metaEvents;
        TempoMap tempo;
        std::span<const MidiEvent> events;
        float tickPerTile;
    };
    static Reading Read(const ISongData& song, MidiFile& file, const ChartTracks& tracks);

    // Tells the play session about moods.
    void Publish(const std::vector<TimedMood>& moods) const;

    ChartSession& session_;
};

}  // namespace game::midi
