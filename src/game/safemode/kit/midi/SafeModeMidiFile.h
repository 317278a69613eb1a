#pragma once
#include <span>

#include "engine/base/events/Delegate.h"
#include "engine/base/types/Any.h"
#include "game/safemode/kit/midi/SafeModeMidiHelper.h"

namespace engine {
struct MidiEvent;
}

namespace game::safemode {

struct SafeModeMidiEvent {
    SafeModeMidiEvent() = default;
    explicit SafeModeMidiEvent(const engine::MidiEvent& event, std::uint32_t delta);

    std::uint32_t sampleTime = 0;  // ticks since the event before, in the track that was combined last
    std::uint32_t deltaTime = 0;   // ticks since the event before, as in the file
    std::uint64_t deltaTimeFromStart = 0;
    MidiMetaEvent midiMetaEvent = MidiMetaEvent::None;
    MidiChannelEvent midiChannelEvent = MidiChannelEvent::None;
    std::uint8_t channel = 0, parameter1 = 0, parameter2 = 0;
    std::array<engine::Any, 5> Parameters;  // what they hold depends on the kind

    bool isMetaEvent() const { return midiChannelEvent == MidiChannelEvent::None; }
    bool isChannelEvent() const { return midiMetaEvent == MidiMetaEvent::None; }
    ControllerType GetControllerType() const;
    std::string ToString() const;
};
using SafeModeMidiEventRef = std::shared_ptr<SafeModeMidiEvent>;  // tracks share them with the combined one

struct SafeModeMidiTrack {
    std::uint32_t notesPlayed = 0;
    std::uint64_t totalTime = 0;
    std::vector<std::uint8_t> programs{0}, drumPrograms{0};  // each instrument once, in the order of appearance
    std::vector<SafeModeMidiEventRef> midiEvents;
    std::string trackName, lyricText, markerText, copyrightNotice;

    std::size_t EventCount() const { return midiEvents.size(); }
    bool ContainsProgram(std::uint8_t program) const;
    bool ContainsDrumProgram(std::uint8_t program) const;
};

struct SafeModeMidiHeader {
    struct KeySignature {
        std::string key, scale;
        float ticks = 0;
    };
    struct Meta {
        std::string text, type;
        float ticks = 0;
    };
    struct TimeSignature {
        std::vector<int> timeSignature;
        float ticks = 0, measures = 0;
    };
    struct Tempo {
        float bpm = 0, ticks = 0, time = 0;
    };
    int deltaTicksPerQuarterNote = 0;
    safemode::MidiFormat MidiFormat = MidiFormat::SingleTrack;
    MidiTimeFormat TimeFormat = MidiTimeFormat::TicksPerBeat;
    std::vector<KeySignature> keySignatures;
    std::vector<Meta> metas;
    std::vector<TimeSignature> timeSignatures;
    std::vector<Tempo> tempos;
    std::string name, copyRight;

    void setMidiFormat(int format);  // ignores a number that is no format
};

// The chart of a small game as events: the engine's reader seen with the fields that the games know. It knows one tempo
// at a time, which the note parser sets.
class SafeModeMidiFile {
public:
    using OnError = engine::Delegate<void(const std::string&)>;
    // With onError a damaged file yields what could be read of it; without, the constructor throws.
    explicit SafeModeMidiFile(std::span<const std::uint8_t> bytes, OnError onError = {});
    explicit SafeModeMidiFile(const std::string& resourceName, OnError onError = {});  // throws without such a file
    static bool isValidMidiFile(const std::string& path);

    std::uint32_t BeatsPerMinute() const { return BPM; }
    void SetBeatsPerMinute(std::uint32_t beats);
    std::uint32_t MicroSecondsPerQuarterNote() const { return MPQN; }
    void SetMicroSecondsPerQuarterNote(std::uint32_t microseconds);

    std::uint32_t denominator = 2;  // a beat is 1/2^n of a whole note
    bool sequenceReadyFormat = false;
    SafeModeMidiHeader mheader;
    std::vector<SafeModeMidiTrack> tracks;

    // All events of a kind; meta events have the channel kind None. Those of the combined track, if there is one and
    // not the originals are wanted.
    std::vector<SafeModeMidiEventRef> getAllMidiEventsofType(MidiChannelEvent channelKind, MidiMetaEvent metaKind,
                                                             bool requireOriginal = false) const;
    std::vector<SafeModeMidiEventRef> getAllMidiEventsofType(int channel, MidiChannelEvent channelKind,
                                                             MidiMetaEvent metaKind,
                                                             bool requireOriginal = false) const;

    const SafeModeMidiTrack* CombinedTrack();  // of all tracks, made when first asked for; null for a single one
    void SetCombineTrack(SafeModeMidiTrack track) { combinedTrack = std::move(track); }
    int combinedTrackIdx = 0;

    // Numbers as the format writes them: seven bits a byte, the highest first, in four bytes at most. Reading throws
    // for a longer one.
    static std::uint32_t ReadVarInt(std::span<const std::uint8_t> data, std::size_t& index);
    static std::uint32_t ReadDeltaTime(std::span<const std::uint8_t> data, std::size_t index, std::size_t& count);
    static std::uint32_t FromVlqCollection(std::span<const std::uint8_t> bytes);
    static std::uint32_t GetTime(std::uint32_t packed);  // from four bytes in one word, the last one lowest
    static int GetChannel(int status) { return status & 0x0F; }

private:
    void Read(std::span<const std::uint8_t> bytes);
    std::vector<SafeModeMidiEventRef> Select(engine::FunctionRef<bool(const SafeModeMidiEvent&)> wanted,
                                             bool requireOriginal) const;
    std::uint32_t Convert(std::uint32_t tempo) const;
    std::uint32_t BPM = 120, MPQN = 500000;
    std::optional<SafeModeMidiTrack> combinedTrack;
};

}  // namespace game::safemode
