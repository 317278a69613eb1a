/*
 * Builds a standard MIDI file in memory through chained calls. Events go to the track opened last,
 * so Track() has to come before the first of them. They carry absolute ticks and may be added in
 * any order; Bytes() sorts a copy of each track, turns the ticks into distances and adds the end
 * marker, so the writer can be used further afterwards.
 */
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Writes small MIDI files for tests.
class MidiWriter {
public:
    struct Note {
        int number, velocity, on, off;
    };

    explicit MidiWriter(int division = 480) : division_(division) {}

    MidiWriter& Track(std::string_view name) {
        tracks_.emplace_back();
        if (!name.empty()) Meta(0, 0x03, name);
        return *this;
    }
    // Microseconds per quarter note, as three bytes, highest first: 500000 is 07 A1 20.
    MidiWriter& Tempo(int tick, int microseconds) {
        return Meta(tick, 0x51,
                    {static_cast<char>(microseconds >> 16), static_cast<char>(microseconds >> 8),
                     static_cast<char>(microseconds)});
    }
    MidiWriter& Meta(int tick, int type, std::string_view data) {
        // The length takes one byte, so data has to stay below 128 bytes.
        std::string bytes{'\xff', static_cast<char>(type), static_cast<char>(data.size())};
        return Add(tick, bytes.append(data));
    }
    MidiWriter& Meta(int tick, int type, std::initializer_list<char> data) {
        return Meta(tick, type, std::string_view(data.begin(), data.size()));
    }
    MidiWriter& Notes(std::initializer_list<Note> notes) {
        for (const Note& note : notes) {
            On(note.on, note.number, note.velocity);
            Off(note.off, note.number);
        }
        return *this;
    }
    MidiWriter& On(int tick, int number, int velocity) {
        return Add(tick, {'\x90', static_cast<char>(number), static_cast<char>(velocity)});
    }
    // In MIDI, a note-on with velocity 0 ends the note.
    MidiWriter& Off(int tick, int number) { return On(tick, number, 0); }

    std::vector<std::uint8_t> Bytes() const {
        std::string file = "MThd";
        Number(file, 6, 4);
        Number(file, 1, 2);
        Number(file, static_cast<int>(tracks_.size()), 2);
        Number(file, division_, 2);
        for (auto events : tracks_) {
            // The sort is stable, so events at the same tick keep the order in which they were
            // added.
            std::stable_sort(events.begin(), events.end(), [](auto& a, auto& b) { return a.tick < b.tick; });
            std::string track;
            int tick = 0;
            for (const Event& event : events) {
                Length(track, event.tick - tick);
                track += event.bytes;
                tick = event.tick;
            }
            // The length is given because the text starts with a zero byte, which would otherwise
            // end it at once.
            track += std::string("\0\xff\x2f\0", 4);
            file += "MTrk";
            Number(file, static_cast<int>(track.size()), 4);
            file += track;
        }
        return {file.begin(), file.end()};
    }

private:
    struct Event {
        int tick;
        std::string bytes;
    };
    MidiWriter& Add(int tick, std::string bytes) {
        tracks_.back().push_back({tick, std::move(bytes)});
        return *this;
    }
    static void Number(std::string& to, int number, int size) {
        while (size-- > 0) to += static_cast<char>(number >> 8 * size);
    }
    // Writes seven bits to a byte, with the high bit set on all but the last: 480 becomes 83 60.
    // Leading empty groups are left out, and 28 bits are the limit.
    static void Length(std::string& to, int length) {
        for (int shift = 21; shift > 0; shift -= 7)
            if (length >> shift) to += static_cast<char>((length >> shift & 0x7f) | 0x80);
        to += static_cast<char>(length & 0x7f);
    }

    int division_;
    std::vector<std::vector<Event>> tracks_;
};
