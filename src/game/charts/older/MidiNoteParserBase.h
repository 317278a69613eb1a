#pragma once
#include "engine/sound/midi/TempoMap.h"
#include "game/charts/ChartSession.h"
#include "game/charts/midi/IMidiNoteParser.h"

namespace game::midi {

// What the two older parsers share: they read everything themselves, without processors.
class MidiNoteParserBase : public IMidiNoteParser {
protected:
    explicit MidiNoteParserBase(ChartSession& session) : session_(session) {}

    // What a chart file says before its notes are looked at one by one.
    struct Reading {
        std::vector<engine::MidiEvent> metaEvents;
        engine::TempoMap tempo;
        std::span<const engine::MidiEvent> events;
        float tickPerTile;
    };
    static Reading Read(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks);

    // Tells the play session about moods.
    void Publish(const std::vector<TimedMood>& moods) const;

    ChartSession& session_;
};

}  // namespace game::midi
