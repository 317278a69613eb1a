#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What an event says; the rest of the format's many kinds is kept apart only as far as charts care.
enum class MidiEventKind : std::uint8_t {
    NoteOn,  // never of velocity 0: that is a NoteOff
    NoteOff,
    Program,
    OtherChannel,
    Text,
    Copyright,
    TrackName,
    Tempo,
    TimeSignature,
    KeySignature,
    OtherMeta,
    SystemExclusive,
};

struct MidiEvent {
    std::uint32_t tick = 0;  // from the start of its track; fits a signed number
    MidiEventKind kind = MidiEventKind::OtherMeta;
    std::uint8_t channel = 0;
    std::uint8_t number = 0;    // of the note or program; of other channel events the first byte
    std::uint8_t velocity = 0;  // or the second byte
    std::uint8_t status = 0;    // as the file has it
    std::uint8_t metaType = 0;
    std::string_view data;  // of a meta event; belongs to the file

    bool IsNoteOn() const { return kind == MidiEventKind::NoteOn; }
    bool IsMeta() const { return kind >= MidiEventKind::Text && kind <= MidiEventKind::OtherMeta; }
    std::uint32_t MicrosecondsPerQuarterNote() const;  // of a Tempo
};

struct MidiTrack {
    std::string_view name;  // belongs to the file
    std::vector<MidiEvent> events;
    std::vector<int> programs, drumPrograms;  // each once, as they first appear
    int notesPlayed = 0;
    std::uint32_t totalTime = 0;
};

// What stands in one track of a file; the events belong to the bytes. Strictly, an event without a status of its own
// may not follow one that is no channel's.
MidiTrack ReadMidiTrack(std::span<const std::uint8_t> bytes, bool isStrict = false);

// Several tracks as one, by tick; at the same tick the earlier track comes first.
MidiTrack CombineTracks(std::span<const MidiTrack* const> tracks);

struct MidiFileError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A standard MIDI file. Reading throws MidiFileError where the file is damaged.
class MidiFile {
public:
    explicit MidiFile(std::span<const std::uint8_t> bytes);
    MidiFile(MidiFile&&) = default;
    MidiFile& operator=(MidiFile&&) = default;

    int division = 0;  // ticks of a quarter note
    std::vector<MidiTrack> tracks;
    std::optional<MidiTrack> combinedTrack;
    int denominatorExponent = 2;  // of the first time signature: a beat is 1/2^n of a whole note

    // All meta events, track after track.
    std::vector<MidiEvent> MetaEvents() const;

private:
    std::vector<std::uint8_t> bytes_;
};

// Whole beats of a minute.
unsigned GetBeatsPerMinute(const MidiFile& file, std::uint32_t microsecondsPerQuarterNote);

}  // namespace engine
