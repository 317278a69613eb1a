/*
 * Parses a MIDI file held in memory into tracks of shared event objects and offers searches over
 * them. A constructor calls Read, which checks the header and walks the track chunks; ReadTrack
 * lets the engine decode each chunk and wraps its events in SafeModeMidiEvent, whose Parameters
 * layout depends on the event's kind. CombinedTrack merges the tracks by time on first use and
 * keeps the result, which Select then scans unless the originals are required. Reading does not
 * touch BPM or MPQN: tempo events stay plain events, and the tempo setters are separate.
 */
#include "game/safemode/kit/midi/SafeModeMidiFile.h"

#include <fmt/format.h>

#include <fstream>
#include <map>

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/sound/midi/MidiFile.h"
#include "game/kit/utilities/Contains.h"

namespace game::safemode {
namespace {

constexpr const char* kFailed = "Midi Failed to Load!";
// A separate type lets the constructor hand this exact message to onError, while other failures
// are logged and reported as kFailed.
struct BadTag : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Reads a big-endian number of at most four bytes: 01 E0 gives 1 * 256 + 224 = 480. Running past
// the end throws, which is what stops the parsing of truncated files.
std::uint32_t NumberAt(std::span<const std::uint8_t> bytes, std::size_t at, int size) {
    if (at + static_cast<std::size_t>(size) > bytes.size()) throw std::runtime_error("the file ends too early");
    std::uint32_t number = 0;
    for (const std::uint8_t byte : bytes.subspan(at, static_cast<std::size_t>(size))) number = number << 8 | byte;
    return number;
}
// Answers false near the end of the data instead of throwing, so a file that stops where a track
// should begin is reported as an invalid track.
bool HasTag(std::span<const std::uint8_t> bytes, std::size_t at, std::string_view tag) {
    return at + tag.size() <= bytes.size() &&
           std::ranges::equal(bytes.subspan(at, tag.size()), tag,
                              [](auto a, auto b) { return a == static_cast<std::uint8_t>(b); });
}

constexpr std::pair<std::uint8_t, MidiMetaEvent> kMetaKinds[] = {
    {0x00, MidiMetaEvent::Sequence_Number},
    {0x01, MidiMetaEvent::Text_Event},
    {0x02, MidiMetaEvent::Copyright_Notice},
    {0x03, MidiMetaEvent::Sequence_Or_Track_Name},
    {0x04, MidiMetaEvent::Instrument_Name},
    {0x05, MidiMetaEvent::Lyric_Text},
    {0x06, MidiMetaEvent::Marker_Text},
    {0x07, MidiMetaEvent::Cue_Point},
    {0x20, MidiMetaEvent::Midi_Channel_Prefix_Assignment},
    {0x2F, MidiMetaEvent::End_of_Track},
    {0x51, MidiMetaEvent::Tempo},
    {0x54, MidiMetaEvent::Smpte_Offset},
    {0x58, MidiMetaEvent::Time_Signature},
    {0x59, MidiMetaEvent::Key_Signature},
    {0x7F, MidiMetaEvent::Sequencer_Specific_Event},
};

// The first byte of the data's length, as the file writes it.
std::uint8_t FirstLengthByte(std::size_t length) {
    // Drops seven-bit groups until the top one is left, then sets the continuation bit if there
    // were more: 200 becomes 1, then 0x81, while 100 stays 100.
    std::size_t highest = length;
    while (highest >= 0x80) highest >>= 7;
    return static_cast<std::uint8_t>(length >= 0x80 ? highest | 0x80 : highest);
}

// Fills Parameters in a layout that differs by kind; readers of an event must check midiMetaEvent
// before they index it.
void ReadMeta(const engine::MidiEvent& from, SafeModeMidiEvent& event) {
    const auto kind = std::ranges::find(kMetaKinds, from.metaType, &std::pair<std::uint8_t, MidiMetaEvent>::first);
    // An unlisted type leaves the event with its timing and no meta details.
    if (kind == std::end(kMetaKinds)) return;
    event.midiMetaEvent = kind->second;
    const std::string data(from.data);
    const auto byte = [&](std::size_t i) { return static_cast<std::uint8_t>(data[i]); };
    // Equals the data's length just below 128; above that it is only the first byte of the encoded
    // length.
    const std::uint8_t length = FirstLengthByte(data.size());
    switch (kind->second) {
        using enum MidiMetaEvent;
        // These three put the length first and the text second, unlike the next four, which put
        // the text first.
        case Text_Event:
        case Copyright_Notice:
        case Sequence_Or_Track_Name:
            event.parameter1 = length;
            event.Parameters[0] = length;
            event.Parameters[1] = data;
            break;
        case Instrument_Name:
        case Lyric_Text:
        case Marker_Text:
        // ReadTrack relies on the text being at index 0 for lyrics and markers.
        case Cue_Point: event.Parameters[0] = data; break;
        case Midi_Channel_Prefix_Assignment:
            event.parameter1 = length;
            event.Parameters[0] = length;
            if (!data.empty()) event.Parameters[1] = byte(0);
            break;
        case Tempo:
            // The length goes to index 4 because index 0 holds the value itself.
            event.Parameters[4] = length;
            event.Parameters[0] = from.MicrosecondsPerQuarterNote();
            break;
        case Smpte_Offset:
        case Time_Signature:
        case Key_Signature:
            // Takes what is there, up to four bytes: a key signature fills two entries, and the
            // fifth byte of an SMPTE offset is dropped.
            for (std::size_t i = 0; i < std::min<std::size_t>(4, data.size()); ++i) event.Parameters[i] = byte(i);
            break;
        case Sequencer_Specific_Event:
            event.Parameters[4] = length;
            event.Parameters[0] = std::vector<std::uint8_t>(data.begin(), data.end());
            break;
        // Sequence numbers and track ends keep their kind but no parameters.
        default: break;
    }
}

void ReadChannel(const engine::MidiEvent& from, SafeModeMidiEvent& event) {
    // The status byte's upper half runs from 0x8 to 0xE and indexes the table in that order: 0x93
    // gives 9 - 8 = 1, Note_On. A status outside 0x80 to 0xEF would index outside the table, so
    // system exclusive events must not get here.
    constexpr int kFirst = 0x8;
    constexpr MidiChannelEvent kKinds[] = {MidiChannelEvent::Note_Off,        MidiChannelEvent::Note_On,
                                           MidiChannelEvent::Note_Aftertouch, MidiChannelEvent::Controller,
                                           MidiChannelEvent::Program_Change,  MidiChannelEvent::Channel_Aftertouch,
                                           MidiChannelEvent::Pitch_Bend};
    // The engine's kind wins over the status, so an event it classed as a note off stays one even
    // if its status says note on.
    event.midiChannelEvent =
        from.kind == engine::MidiEventKind::NoteOff ? MidiChannelEvent::Note_Off : kKinds[(from.status >> 4) - kFirst];
    event.channel = from.channel;
    event.parameter1 = from.number;
    event.parameter2 = from.velocity;
    event.Parameters[0] = from.channel;
    switch (event.midiChannelEvent) {
        using enum MidiChannelEvent;
        case Note_On:
        case Note_Off:
        case Controller:
            event.Parameters[1] = from.number;
            event.Parameters[2] = from.velocity;
            break;
        case Program_Change: event.Parameters[1] = from.number; break;
        // Joins two seven-bit halves, the high one in velocity, and scales them around the centre
        // 8192: high 96 and low 0 give (12288 - 8192) / 8192 = 0.5. The range is -1 to just below
        // 1.
        case Pitch_Bend: event.Parameters[1] = (from.velocity * 128 + from.number - 8192) / 8192.0; break;
        // Aftertouch kinds store only the channel in Parameters; their values are in parameter1
        // and parameter2.
        default: break;
    }
}

std::string TextOf(const engine::Any& value) {
    if (const auto* text = value.Find<std::string>()) return *text;
    // Converted as a number, since a byte would otherwise print as a character. A type not tried
    // here, such as a sequencer event's byte vector, becomes empty text.
    if (const auto* byte = value.Find<std::uint8_t>()) return std::to_string(*byte);
    if (const auto* number = value.Find<std::uint32_t>()) return std::to_string(*number);
    if (const auto* number = value.Find<double>()) return fmt::format("{}", *number);
    return "";
}

// Keeps the order of first appearance: {5, 1} with {1, 9} added becomes {5, 1, 9}.
void AddOnce(std::vector<std::uint8_t>& list, const std::vector<std::uint8_t>& more) {
    for (const std::uint8_t one : more) {
        if (!Contains(list, one)) list.push_back(one);
    }
}

SafeModeMidiTrack ReadTrack(std::span<const std::uint8_t> bytes) {
    const engine::MidiTrack from = engine::ReadMidiTrack(bytes, true);
    SafeModeMidiTrack track;
    std::uint32_t before = 0;
    for (const engine::MidiEvent& event : from.events) {
        // Ticks count from the track's start, so the gap is taken from the previous event: ticks
        // 0, 480 and 720 give 0, 480 and 240, and totalTime ends at 720.
        const auto& added = track.midiEvents.emplace_back(
            std::make_shared<SafeModeMidiEvent>(event, event.tick - std::exchange(before, event.tick)));
        track.totalTime += added->sampleTime;
        if (event.status >> 4 == 0x9) ++track.notesPlayed;  // also notes of velocity 0, which end others
        const auto* text = added->Parameters[0].Find<std::string>();
        if (added->midiMetaEvent == MidiMetaEvent::Sequence_Or_Track_Name) track.trackName = event.data;
        // The pointer is non-null for lyrics and markers because ReadMeta stored a string there.
        // If a track has several, the last one wins.
        if (added->midiMetaEvent == MidiMetaEvent::Lyric_Text) track.lyricText = *text;
        if (added->midiMetaEvent == MidiMetaEvent::Marker_Text) track.markerText = *text;
    }
    AddOnce(track.programs, {from.programs.begin(), from.programs.end()});
    AddOnce(track.drumPrograms, {from.drumPrograms.begin(), from.drumPrograms.end()});
    return track;
}

}  // namespace

// ---------------------------------------------------------------- one event
SafeModeMidiEvent::SafeModeMidiEvent(const engine::MidiEvent& event, std::uint32_t delta)
    : sampleTime(delta), deltaTime(delta), deltaTimeFromStart(event.tick) {
    // System exclusive events match neither branch and keep only their timing.
    if (event.IsMeta()) ReadMeta(event, *this);
    else if (event.kind != engine::MidiEventKind::SystemExclusive) ReadChannel(event, *this);
}

ControllerType SafeModeMidiEvent::GetControllerType() const {
    // None means that this is no controller event, while Unknown is a controller whose number has
    // no name below.
    if (midiChannelEvent != MidiChannelEvent::Controller) return ControllerType::None;
    switch (parameter1) {
        case 1: return ControllerType::Modulation;
        case 7: return ControllerType::MainVolume;
        case 10: return ControllerType::Pan;
        case 64: return ControllerType::DamperPedal;
        case 121: return ControllerType::ResetControllers;
        case 123: return ControllerType::AllNotesOff;
        default: return ControllerType::Unknown;
    }
}

std::string SafeModeMidiEvent::ToString() const {
    std::string parameters = "[";
    for (const engine::Any& parameter : Parameters) parameters += ", " + TextOf(parameter);
    return fmt::format(
        "[MidiEvent] sampleTime: {0} deltaTime: {1} deltaTimeFromStart: {2} midiMetaEvent: {3} "
        "midiChannelEvent: {4} parameter1: {5} parameter2: {6} channel: {7} parameters: {8}",
        sampleTime, deltaTime, deltaTimeFromStart, engine::KeyToText(midiMetaEvent),
        engine::KeyToText(midiChannelEvent), parameter1, parameter2, channel, parameters + "]");
}

bool SafeModeMidiTrack::ContainsProgram(std::uint8_t program) const { return Contains(programs, program); }
bool SafeModeMidiTrack::ContainsDrumProgram(std::uint8_t program) const { return Contains(drumPrograms, program); }
void SafeModeMidiHeader::setMidiFormat(int format) {
    // A format outside 0 to 2 leaves the current value as it is, without an error.
    if (format >= 0 && format <= 2) MidiFormat = static_cast<safemode::MidiFormat>(format);
}

// ---------------------------------------------------------------- reading
SafeModeMidiFile::SafeModeMidiFile(std::span<const std::uint8_t> bytes, OnError onError) {
    // Without onError, a failure throws kFailed with its cause nested. With it, construction
    // finishes, and the header and tracks read before the failure stay in the object.
    try {
        Read(bytes);
    } catch (const BadTag& problem) {  // onError gets the exact reason; nothing is logged
        if (!onError) std::throw_with_nested(std::runtime_error(kFailed));
        onError(problem.what());
    } catch (const std::exception& problem) {
        engine::LogWarning(std::string("a chart cannot be read: ") + problem.what());
        if (!onError) std::throw_with_nested(std::runtime_error(kFailed));
        onError(kFailed);
    }
}

SafeModeMidiFile::SafeModeMidiFile(const std::string& resourceName, OnError onError) {
    const std::optional<std::string> text = engine::TheResources().Read(resourceName);
    // A missing resource throws even when onError is given; the callback hears only of problems in
    // reading the bytes.
    if (!text) throw std::runtime_error(kFailed);
    *this = SafeModeMidiFile({reinterpret_cast<const std::uint8_t*>(text->data()), text->size()}, std::move(onError));
}

bool SafeModeMidiFile::isValidMidiFile(const std::string& path) {
    // Starts as zeros, so a missing or shorter file simply fails the comparison. The length is
    // given below because the array has no terminator.
    char tag[4] = {};
    std::ifstream(path, std::ios::binary).read(tag, sizeof tag);
    return std::string_view(tag, sizeof tag) == "MThd";
}

void SafeModeMidiFile::Read(std::span<const std::uint8_t> bytes) {
    // The tracks are taken to start at byte 14, whatever header length bytes 4 to 7 state.
    constexpr std::size_t kHeader = 14, kChunkHeader = 8;
    if (!HasTag(bytes, 0, "MThd")) throw BadTag("Not a valid midi file!");
    mheader.setMidiFormat(static_cast<int>(NumberAt(bytes, 8, 2)));
    // Read as signed, so counts from 0x8000 up turn negative and are refused below.
    const auto count = static_cast<std::int16_t>(NumberAt(bytes, 10, 2));
    const std::uint32_t division = NumberAt(bytes, 12, 2);
    // The top bit selects the time format and the other 15 bits are kept as the resolution: 0x01E0
    // means 480 ticks per quarter note.
    mheader.deltaTicksPerQuarterNote = static_cast<int>(division & 0x7FFF);
    mheader.TimeFormat = division & 0x8000 ? MidiTimeFormat::FamesPerSecond : MidiTimeFormat::TicksPerBeat;
    if (count < 0) throw std::runtime_error("the file has no number of tracks");
    std::size_t at = kHeader;
    for (int track = 0; track < count; ++track) {
        // Chunks of other kinds are not skipped: exactly `count` track chunks must follow one
        // another.
        if (!HasTag(bytes, at, "MTrk")) throw BadTag("Invalid track!");
        const std::size_t length = NumberAt(bytes, at + 4, 4);
        at += kChunkHeader;
        // Reading the length proved that the chunk header lies within the data, so `at` is not
        // past the end and the unsigned subtraction cannot wrap.
        if (length > bytes.size() - at) throw std::runtime_error("the file ends too early");
        tracks.push_back(ReadTrack(bytes.subspan(at, length)));
        // Moves on by the stated length, regardless of how much of the chunk ReadTrack used.
        at += length;
    }
}

std::uint32_t SafeModeMidiFile::ReadVarInt(std::span<const std::uint8_t> data, std::size_t& index) {
    constexpr int kMostBytes = 4;
    std::uint32_t number = 0;
    // Each byte adds seven bits, and one below 0x80 ends the number: 81 48 gives 1 * 128 + 72 =
    // 200. `index` is left behind the last byte read, and a fourth byte that still continues
    // throws.
    for (int i = 0; i < kMostBytes; ++i) {
        const std::uint32_t byte = NumberAt(data, index++, 1);
        number = number << 7 | (byte & 0x7F);
        if (byte < 0x80) return number;
    }
    throw std::runtime_error("Invalid Var Int");
}
std::uint32_t SafeModeMidiFile::ReadDeltaTime(std::span<const std::uint8_t> data, std::size_t index,
                                              std::size_t& count) {
    // The index is a copy here, so the caller must advance by `count` itself.
    const std::size_t start = index;
    const std::uint32_t number = ReadVarInt(data, index);
    count = index - start;
    return number;
}
std::uint32_t SafeModeMidiFile::FromVlqCollection(std::span<const std::uint8_t> bytes) {
    std::size_t index = 0;
    return ReadVarInt(bytes, index);
}
std::uint32_t SafeModeMidiFile::GetTime(std::uint32_t packed) {
    std::uint32_t number = 0;
    // Decodes a number whose encoded bytes are already packed into one integer: 0x8148 gives 200.
    // Leading zero bytes add nothing, and continuation bits are masked away, not checked.
    for (const int shift : {24, 16, 8, 0}) number = number << 7 | ((packed >> shift) & 0x7F);
    return number;
}

// ---------------------------------------------------------------- tempo
std::uint32_t SafeModeMidiFile::Convert(std::uint32_t tempo) const {
    // Works in both directions, as each tempo is a minute divided by the other. With denominator 2
    // the factor is 0.25 * 4 = 1, so 500000 gives 120 and 120 gives 500000; denominator 3 doubles
    // the result. Zero gives 0 instead of a division by zero.
    const std::uint32_t whole = tempo == 0 ? 0 : SafeModeMidiHelper::MicroSecondsPerMinute / tempo;
    return static_cast<std::uint32_t>(
        std::nearbyint(std::ldexp(0.25f, static_cast<int>(denominator)) * static_cast<float>(whole)));
}
// Both setters use the denominator of the moment; changing it later does not update the pair, so
// set it first.
void SafeModeMidiFile::SetMicroSecondsPerQuarterNote(std::uint32_t microseconds) {
    MPQN = microseconds;
    BPM = Convert(microseconds);
}
void SafeModeMidiFile::SetBeatsPerMinute(std::uint32_t beats) {
    BPM = beats;
    MPQN = Convert(beats);
}

// ---------------------------------------------------------------- choosing events
std::vector<SafeModeMidiEventRef> SafeModeMidiFile::Select(engine::FunctionRef<bool(const SafeModeMidiEvent&)> wanted,
                                                           bool requireOriginal) const {
    std::vector<SafeModeMidiEventRef> found;
    const auto scan = [&](const SafeModeMidiTrack& track) {
        std::ranges::copy_if(track.midiEvents, std::back_inserter(found),
                             [&](const SafeModeMidiEventRef& event) { return wanted(*event); });
    };
    // The combined track yields events by time across tracks; otherwise they come track by track.
    // Either way the results share the event objects and copy none.
    if (combinedTrack && !requireOriginal) scan(*combinedTrack);
    else std::ranges::for_each(tracks, scan);
    return found;
}
std::vector<SafeModeMidiEventRef> SafeModeMidiFile::getAllMidiEventsofType(MidiChannelEvent channelKind,
                                                                           MidiMetaEvent metaKind,
                                                                           bool requireOriginal) const {
    const auto wanted = [&](const SafeModeMidiEvent& event) {
        return event.midiChannelEvent == channelKind &&
               (metaKind == MidiMetaEvent::None || event.midiMetaEvent == metaKind);
    };
    return Select(wanted, requireOriginal);
}
std::vector<SafeModeMidiEventRef> SafeModeMidiFile::getAllMidiEventsofType(int channel, MidiChannelEvent channelKind,
                                                                           MidiMetaEvent metaKind,
                                                                           bool requireOriginal) const {
    const auto wanted = [&](const SafeModeMidiEvent& event) {
        return event.channel == channel && event.midiChannelEvent == channelKind && event.midiMetaEvent == metaKind;
    };
    return Select(wanted, requireOriginal);
}

const SafeModeMidiTrack* SafeModeMidiFile::CombinedTrack() {
    // With fewer than two tracks there is nothing to merge and the result is null. A track merged
    // earlier is returned as it is, so later changes to `tracks` are not picked up.
    if (combinedTrack || tracks.size() < 2) return combinedTrack ? &*combinedTrack : nullptr;
    combinedTrackIdx = static_cast<int>(tracks.size()) - 1;
    SafeModeMidiTrack all;
    for (const SafeModeMidiTrack& track : tracks) {
        AddOnce(all.programs, track.programs);
        AddOnce(all.drumPrograms, track.drumPrograms);
        all.notesPlayed += track.notesPlayed;
        std::ranges::copy(track.midiEvents, std::back_inserter(all.midiEvents));
    }
    // Stability keeps events of the same tick in track order, and in file order within a track, so
    // a program change still precedes the note it applies to.
    std::ranges::stable_sort(all.midiEvents, {}, [](const SafeModeMidiEventRef& e) { return e->deltaTimeFromStart; });
    std::uint64_t before = 0;
    for (const SafeModeMidiEventRef& event : all.midiEvents) {
        // The events are shared with the single tracks, so sampleTime changes there too, while
        // deltaTime keeps the gap within the track. Ticks 0 and 480 merged with 240 give gaps of
        // 0, 240 and 240.
        event->sampleTime =
            static_cast<std::uint32_t>(event->deltaTimeFromStart - std::exchange(before, event->deltaTimeFromStart));
        all.totalTime += event->sampleTime;
    }
    combinedTrack = std::move(all);
    return &*combinedTrack;
}

}  // namespace game::safemode
