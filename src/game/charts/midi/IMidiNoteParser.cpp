/*
 * Chooses the events to parse; merged ones are stored in the file, so another merge invalidates
 * spans returned before.
 */
#include "game/charts/midi/IMidiNoteParser.h"

#include "engine/sound/midi/MidiFile.h"

namespace game::midi {

std::span<const engine::MidiEvent> ChartTracks::Events(engine::MidiFile& file) const {
    if (!support || support->events.empty()) return main->events;
    const engine::MidiTrack* both[] = {main, support};
    return file.combinedTrack.emplace(engine::CombineTracks(both)).events;
}

}  // namespace game::midi
