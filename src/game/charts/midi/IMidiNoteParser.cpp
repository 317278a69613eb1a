#include "game/charts/midi/IMidiNoteParser.h"

#include "game/charts/midi/MidiFile.h"

namespace game::midi {

std::span<const MidiEvent> ChartTracks::Events(MidiFile& file) const {
    if (!support || support->events.empty()) return main->events;
    const MidiTrack* both[] = {main, support};
    return file.combinedTrack.emplace(CombineTracks(both)).events;
}

}  // namespace game::midi
