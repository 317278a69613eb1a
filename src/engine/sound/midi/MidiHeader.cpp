#include "engine/sound/midi/MidiHeader.h"

#include "engine/sound/midi/MidiFile.h"

namespace engine {

namespace {

// From seven flats to seven sharps.
constexpr const char* kMajorKeys[] = {"Cb", "Gb", "Db", "Ab", "Eb", "Bb", "F", "C",
                                      "G",  "D",  "A",  "E",  "B",  "F#", "C#"};
// Each minor key shares its index with the major key of the same signature: A stands at 7, as C
// does.
constexpr const char* kMinorKeys[] = {"Ab", "Eb", "Bb", "F",  "C",  "G",  "D", "A",
                                      "E",  "B",  "F#", "C#", "G#", "D#", "A#"};

void ReadKey(std::string_view data, MidiHeader& header) {
    // The byte is signed: 0xfd is -3, three flats, so index 4 gives Eb major or C minor.
    const int sharps = static_cast<signed char>(data[0]);
    if (sharps < -7 || sharps > 7) return;
    const bool isMinor = data[1] != 0;
    header.keySignatures.push_back({(isMinor ? kMinorKeys : kMajorKeys)[sharps + 7], isMinor ? "Minor" : "Major"});
}

}  // namespace

MidiHeader MidiHeader::Read(std::span<const MidiEvent> metaEvents) {
    MidiHeader header;
    for (const MidiEvent& event : metaEvents) {
        switch (event.kind) {
            case MidiEventKind::Text: header.texts.emplace_back(event.data); break;
            case MidiEventKind::Copyright: header.copyright = event.data; break;
            case MidiEventKind::TrackName: header.name = event.data; break;
            case MidiEventKind::TimeSignature:
                // The denominator is stored as a power of two: 6 and 3 mean 6/8. The mask keeps
                // the shift at 15 or less.
                header.timeSignatures.push_back(
                    {static_cast<std::uint8_t>(event.data[0]), 1 << (event.data[1] & 0x0f)});
                break;
            case MidiEventKind::KeySignature: ReadKey(event.data, header); break;
            default: break;
        }
    }
    return header;
}

}  // namespace engine
