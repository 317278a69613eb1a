#pragma once
#include "MidiWriter.h"
#include "engine/base/Log.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/charts/PlainSong.h"

// Each note as "kind@tick:lane", so that a chart can be compared at a glance.
inline std::string Shown(const game::NoteList& notes) {
    std::string text;
    for (const game::NotePtr& note : notes)
        text += std::string(ToString(note->type)) + "@" + std::to_string(note->midiTimeOn) + ":" +
                std::to_string(note->laneIndex) + " ";
    return text;
}

inline std::string Shown(const game::MidiNoteParserResult& chart) { return Shown(chart.NotesList); }

// A chart of half-second beats. Played with tiles of 250 ms, a tile has 240 ticks.
inline MidiWriter Chart(std::string_view mainTrack, std::initializer_list<MidiWriter::Note> notes) {
    MidiWriter writer;
    writer.Track("").Tempo(0, 500'000).Track(mainTrack).Notes(notes);
    return writer;
}

// What the game gets for a chart file.
struct Generated {
    engine::LogCapture log;
    std::optional<game::MidiNoteParserResult> chart;
    std::vector<game::MidiNoteParserError> errors;
    game::ChartSession session;

    explicit Generated(const MidiWriter& writer, const game::midi::ChartRules& rules = {},
                       const game::ISongData& song = game::PlainSong(250)) {
        Generate(writer.Bytes(), rules, &song);
    }
    Generated(const std::vector<std::uint8_t>& bytes, const game::ISongData* song) { Generate(bytes, {}, song); }

    std::string Notes() const { return chart ? Shown(chart->NotesList) : "none"; }

private:
    void Generate(const std::vector<std::uint8_t>& bytes, const game::midi::ChartRules& rules,
                  const game::ISongData* song) {
        game::MidiNoteGenerator generator(rules, session);
        generator.GenerateNotes(bytes, song,
                                {.OnComplete = [this](const auto& result) { chart = result; },
                                 .OnError = [this](const auto& error) { errors.push_back(error); }});
    }
};
