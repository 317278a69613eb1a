/*
 * Parses MIDI bytes into tracks of timed events and merges tracks into one. The MidiFile
 * constructor first copies its source into bytes_, because track names and event data are views
 * into that memory. A Bytes cursor then cuts out the header and each chunk, and ReadTrack walks a
 * chunk event by event, handing channel events to ReadChannelEvent. ReadMidiTrack uses the same
 * parser on the caller's own bytes, which must outlive the track. CombineTracks copies events but
 * not their data, so its result leans on the same bytes too.
 */
#include "engine/sound/midi/MidiFile.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine {

namespace {

constexpr std::uint32_t kLastTick = 0x7fffffff;
constexpr int kDrumChannel = 9;

// Walks over bytes and throws rather than leave them.
class Bytes {
public:
    explicit Bytes(std::span<const std::uint8_t> bytes) : left_(bytes) {}

    bool AtEnd() const { return left_.empty(); }
    std::span<const std::uint8_t> Take(std::size_t count) {
        if (count > left_.size()) throw MidiFileError("the file ends too early");
        auto taken = left_.first(count);
        left_ = left_.subspan(count);
        return taken;
    }
    std::string_view TakeText(std::size_t count) {
        auto taken = Take(count);
        return {reinterpret_cast<const char*>(taken.data()), taken.size()};
    }
    std::uint32_t Number(int size) {
        std::uint32_t number = 0;
        // The highest byte comes first: 0x01 0xe0 gives 480.
        for (std::uint8_t byte : Take(size)) number = number << 8 | byte;
        return number;
    }
    std::uint8_t Byte() { return Take(1)[0]; }
    std::uint8_t Peek() const { return left_.empty() ? throw MidiFileError("the file ends too early") : left_[0]; }

    // Seven bits a byte, the highest first.
    std::uint32_t Length() {
        std::uint32_t length = 0;
        for (int i = 0; i < 4; i++) {
            std::uint8_t byte = Byte();
            // The top bit says that another byte follows: 0x83 0x60 gives 3 * 128 + 96 = 480.
            length = length << 7 | (byte & 0x7f);
            if (byte < 0x80) return length;
        }
        throw MidiFileError("a length has more than four bytes");
    }

private:
    std::span<const std::uint8_t> left_;
};

// The size checks let later readers index the data of tempos and signatures directly. A signature
// that is too short is demoted to OtherMeta, while a tempo of the wrong size fails the whole read.
MidiEventKind MetaKind(std::uint8_t type, std::string_view data) {
    switch (type) {
        case 0x01: return MidiEventKind::Text;
        case 0x02: return MidiEventKind::Copyright;
        case 0x03: return MidiEventKind::TrackName;
        case 0x51: return data.size() == 3 ? MidiEventKind::Tempo : throw MidiFileError("a tempo has no value");
        case 0x58: return data.size() >= 2 ? MidiEventKind::TimeSignature : MidiEventKind::OtherMeta;
        case 0x59: return data.size() >= 2 ? MidiEventKind::KeySignature : MidiEventKind::OtherMeta;
        default: return MidiEventKind::OtherMeta;
    }
}

void AddOnce(std::vector<int>& list, int value) {
    if (std::ranges::find(list, value) == list.end()) list.push_back(value);
}

void ReadChannelEvent(Bytes& bytes, std::uint8_t status, MidiTrack& track, MidiEvent& event) {
    event.channel = status & 0x0f;
    event.number = bytes.Byte() & 0x7f;
    const int message = status >> 4;
    // Messages 0xc and 0xd carry one data byte; taking a second would swallow the start of the
    // next event.
    const bool hasSecondByte = message != 0xc && message != 0xd;
    if (hasSecondByte) event.velocity = bytes.Byte() & 0x7f;

    // Status 0x93 with velocity 0 falls through to the next branch, so it does not count as a note
    // played.
    if (message == 0x9 && event.velocity > 0) {
        event.kind = MidiEventKind::NoteOn;
        track.notesPlayed++;
    } else if (message == 0x8 || message == 0x9) {
        event.kind = MidiEventKind::NoteOff;
    } else if (message == 0xc) {
        event.kind = MidiEventKind::Program;
        AddOnce(event.channel == kDrumChannel ? track.drumPrograms : track.programs, event.number);
    } else {
        event.kind = MidiEventKind::OtherChannel;
    }
}

// The cursor is taken by value, so the caller's own position does not move.
MidiTrack ReadTrack(Bytes bytes, bool isStrict = false) {
    MidiTrack track;
    std::uint32_t tick = 0;
    std::uint8_t running = 0;  // the status that events without one of their own go on with
    while (!bytes.AtEnd()) {
        tick += bytes.Length();
        // The sum cannot wrap before this check: the tick was at most 0x7fffffff and a length adds
        // at most 0x0fffffff.
        if (tick > kLastTick) throw MidiFileError("a track is too long");
        MidiEvent event;
        event.tick = tick;

        // A byte below 0x80 is already the event's first data byte, so it stays unread and the
        // last channel status applies again. Before the first channel event that status is 0,
        // which ends in the throw below.
        std::uint8_t status = bytes.Peek() >= 0x80 ? bytes.Byte() : running;
        event.status = status;
        // Otherwise the running status survives meta and system exclusive events.
        if (isStrict && status >= 0xf0) running = 0;
        if (status == 0xff) {
            const std::uint8_t type = bytes.Byte();
            event.metaType = type;
            event.data = bytes.TakeText(bytes.Length());
            event.kind = MetaKind(type, event.data);
            if (event.kind == MidiEventKind::TrackName && track.name.empty()) track.name = event.data;
            track.events.push_back(event);
            constexpr std::uint8_t endOfTrack = 0x2f;
            // The event is stored before leaving, so its tick counts towards totalTime. Bytes
            // after it are ignored.
            if (type == endOfTrack) break;
            continue;
        }
        if (status == 0xf0 || status == 0xf7) {
            event.kind = MidiEventKind::SystemExclusive;
            event.data = bytes.TakeText(bytes.Length());
        } else if (status >= 0x80 && status < 0xf0) {
            running = status;
            ReadChannelEvent(bytes, status, track, event);
        } else {
            throw MidiFileError("an event is of no known kind");
        }
        track.events.push_back(event);
    }
    track.totalTime = tick;
    return track;
}

}  // namespace

MidiTrack ReadMidiTrack(std::span<const std::uint8_t> bytes, bool isStrict) {
    return ReadTrack(Bytes(bytes), isStrict);
}

std::uint32_t MidiEvent::MicrosecondsPerQuarterNote() const {
    // The casts keep bytes from 0x80 up from turning negative where char is signed. 0x07 0xa1 0x20
    // gives 500000, and shorter data makes at() throw.
    return static_cast<std::uint8_t>(data.at(0)) << 16 | static_cast<std::uint8_t>(data.at(1)) << 8 |
           static_cast<std::uint8_t>(data.at(2));
}

MidiFile::MidiFile(std::span<const std::uint8_t> source) : bytes_(source.begin(), source.end()) {
    Bytes bytes(bytes_);
    if (bytes.TakeText(4) != "MThd") throw MidiFileError("this is no MIDI file");
    // The header gets its own cursor over its declared length, so extra bytes at its end are
    // skipped.
    Bytes header(bytes.Take(bytes.Number(4)));
    header.Number(2);  // how the tracks belong together: it changes nothing here
    const std::uint32_t trackCount = header.Number(2);
    division = static_cast<int>(header.Number(2));
    // A set top bit means that ticks divide frames of a time code instead.
    if (division == 0 || division >= 0x8000) throw MidiFileError("the file does not count in quarter notes");

    // Chunks of other kinds are skipped without counting as tracks. Fewer tracks than announced
    // are accepted if the file ends between chunks.
    while (tracks.size() < trackCount && !bytes.AtEnd()) {
        const std::string_view kind = bytes.TakeText(4);
        Bytes chunk(bytes.Take(bytes.Number(4)));
        if (kind == "MTrk") tracks.push_back(ReadTrack(chunk));
    }

    // The first signature is the first in track order, which need not be the one with the lowest
    // tick.
    for (const MidiEvent& event : MetaEvents()) {
        if (event.kind != MidiEventKind::TimeSignature) continue;
        denominatorExponent = static_cast<std::uint8_t>(event.data[1]);
        break;
    }
}

std::vector<MidiEvent> MidiFile::MetaEvents() const {
    std::vector<MidiEvent> list;
    for (const MidiTrack& track : tracks)
        std::ranges::copy_if(track.events, std::back_inserter(list), &MidiEvent::IsMeta);
    return list;
}

MidiTrack CombineTracks(std::span<const MidiTrack* const> tracks) {
    MidiTrack all;
    for (const MidiTrack* track : tracks) {
        if (!track) continue;
        all.notesPlayed += track->notesPlayed;
        for (int program : track->programs) AddOnce(all.programs, program);
        for (int program : track->drumPrograms) AddOnce(all.drumPrograms, program);
        all.events.insert(all.events.end(), track->events.begin(), track->events.end());
    }
    // Events were appended track by track, so a stable sort is what keeps the earlier track first
    // at equal ticks.
    std::ranges::stable_sort(all.events, {}, &MidiEvent::tick);
    if (!all.events.empty()) all.totalTime = all.events.back().tick;
    return all;
}

unsigned GetBeatsPerMinute(const MidiFile& file, std::uint32_t microsecondsPerQuarterNote) {
    // The division drops the fraction: 700000 gives 85. With 500000 it gives 120, which stays 120
    // for a denominator of 4 (exponent 2) and becomes 240 for 8 (exponent 3).
    const std::uint32_t quarters = microsecondsPerQuarterNote == 0 ? 0 : 60'000'000u / microsecondsPerQuarterNote;
    const float beats = std::ldexp(0.25f, file.denominatorExponent) * static_cast<float>(quarters);
    return static_cast<unsigned>(std::nearbyint(std::min(beats, 1e9f)));
}

}  // namespace engine
