#include "MidiWriter.h"

#include <algorithm>

namespace songsmith {
namespace {

void appendLength(std::string& to, int value) {
    for (int shift = 21; shift > 0; shift -= 7) {
        if (value >> shift) to += static_cast<char>(0x80 | ((value >> shift) & 0x7F));
    }
    to += static_cast<char>(value & 0x7F);
}

}  // namespace

void MidiTrack::meta(int tick, int kind, std::string_view data) {
    std::string bytes = {'\xFF', static_cast<char>(kind), static_cast<char>(data.size())};
    events_.push_back({tick, 0, bytes.append(data)});
}
void MidiTrack::note(int on, int off, int number, int velocity) {
    events_.push_back({on, 2, {'\x90', static_cast<char>(number), static_cast<char>(velocity)}});
    events_.push_back({off, 1, {'\x80', static_cast<char>(number), '\0'}});
}

void MidiTrack::appendTo(std::vector<std::uint8_t>& file) {
    std::ranges::stable_sort(events_, {}, [](const Event& e) { return std::pair(e.tick, e.rank); });
    std::string body;
    int now = 0;
    for (const Event& event : events_) {
        appendLength(body, event.tick - now);
        body += event.bytes;
        now = event.tick;
    }
    body.append({'\0', '\xFF', '\x2F', '\0'});
    const std::string_view head = "MTrk";
    file.insert(file.end(), head.begin(), head.end());
    for (int shift : {24, 16, 8, 0}) file.push_back(static_cast<std::uint8_t>(body.size() >> shift));
    file.insert(file.end(), body.begin(), body.end());
}

std::vector<std::uint8_t> midiFile(int pulses, int microsecondsPerQuarter, int quartersPerBar,
                                   std::vector<MidiTrack> tracks) {
    MidiTrack conductor("conductor");
    const char tempo[] = {static_cast<char>(microsecondsPerQuarter >> 16),
                          static_cast<char>(microsecondsPerQuarter >> 8), static_cast<char>(microsecondsPerQuarter)};
    conductor.meta(0, 0x51, {tempo, 3});
    const char meter[] = {static_cast<char>(quartersPerBar), 2, 24, 8};
    conductor.meta(0, 0x58, {meter, 4});
    tracks.insert(tracks.begin(), conductor);

    std::vector<std::uint8_t> file{'M', 'T', 'h', 'd', 0, 0, 0, 6, 0, 1};
    for (const size_t number : {tracks.size(), static_cast<size_t>(pulses)}) {
        file.push_back(static_cast<std::uint8_t>(number >> 8));
        file.push_back(static_cast<std::uint8_t>(number));
    }
    for (MidiTrack& track : tracks) track.appendTo(file);
    return file;
}

}  // namespace songsmith
