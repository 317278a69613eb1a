#pragma once
#include <span>

#include "engine/time/Task.h"
#include "game/safemode/vellotap/charts/MidiParseResult.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace engine {
class MidiFile;
}

namespace game::vellotap {

class MidiParserConfig;

// Makes the notes of this game of a MIDI file. Reading throws where the file is damaged.
struct MidiParser {
    using Notes = std::vector<NoteRef>;

    // --- the file: its notes and markers, track after track
    static MidiParseResult ParseSeparated(const engine::MidiFile& file, const MidiParserConfig* config);
    static std::string NoteNumberToPitch(int noteNumber);  // 60 is "C4"

    // --- the rules of the game. A chart's numbers and velocities say what a note is; markers say on which way it
    // comes, once the player has had the lesson.
    static Notes ParseNotes(std::span<const NoteEntry> notes, std::span<const NoteMarker> markers, bool isDoneTutorial);
    static const std::vector<NoteEntry>& noteSignal();  // the lesson's steps in the last chart

    // --- charts from elsewhere: nothing, and an error in the log, for one that cannot be had; nothing also for one
    // that arrives after the next was asked for
    static engine::Task<std::optional<Notes>> LoadNotesFromMidiUrlAsync(std::string url,
                                                                        engine::Ref<const MidiParserConfig> config);
    static engine::Task<std::optional<Notes>> LoadFromStreamingAssetsAsync(std::string fileName,
                                                                           engine::Ref<const MidiParserConfig> config);

    // An older way that draws lanes and kinds by chance.
    static Notes ParseMidi(const engine::MidiFile& file);
};

struct MidiRuntimeLoader {
    static MidiParseResult ParseFromBytes(std::span<const std::uint8_t> bytes, const MidiParserConfig* config);
    static MidiParseResult ParseFromMidiFile(const engine::MidiFile& file, const MidiParserConfig* config) {
        return MidiParser::ParseSeparated(file, config);
    }
};

}  // namespace game::vellotap
