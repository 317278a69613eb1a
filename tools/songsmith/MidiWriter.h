#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace songsmith {

// A track of a MIDI file. Events may be added in any order.
class MidiTrack {
public:
    explicit MidiTrack(std::string_view name) { meta(0, 3, name); }

    void meta(int tick, int kind, std::string_view data);
    void note(int on, int off, int number, int velocity);
    void appendTo(std::vector<std::uint8_t>& file);

private:
    struct Event {
        int tick, rank;  // at one tick keys come up before others go down
        std::string bytes;
    };
    std::vector<Event> events_;
};

// With one tempo, in ticks of `pulses` a quarter.
std::vector<std::uint8_t> midiFile(int pulses, int microsecondsPerQuarter, int quartersPerBar,
                                   std::vector<MidiTrack> tracks);

}  // namespace songsmith
