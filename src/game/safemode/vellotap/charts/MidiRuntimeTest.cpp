/*
 * Prints a parsed chart to the log in a fixed order: ticks per quarter note, tracks, tempo
 * changes, notes, markers. The printers are static and keep no state, so another tester can call
 * them singly with its own result, while OnMidiLoaded runs them all with the component's config.
 */
#include "game/safemode/vellotap/charts/MidiRuntimeTest.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace game::vellotap {

static bool Lists(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

void MidiRuntimeTest::LogTracks(const MidiParseResult& result, const MidiParserConfig* config) {
    engine::Log("🎵 Tracks and Config:");
    for (const std::string& name : result.TrackNames) {
        // Only whole names are compared here, so a track that fits just one of the config's
        // patterns prints false. Without a config both columns are false, because && stops before
        // the pointer is used.
        engine::Log(fmt::format("Track: {} | Gameplay: {} | Marker: {}", name,
                                config && Lists(config->gameplayTrackNames, name),
                                config && Lists(config->markerTrackNames, name)));
    }
}
void MidiRuntimeTest::LogTempos(const MidiParseResult& result) {
    for (const TempoEvent& tempo : result.TempoChanges)
        engine::Log(fmt::format("BPM: {} at {}s", tempo.Bpm, tempo.TimeSec));
}
void MidiRuntimeTest::LogNotes(const MidiParseResult& result) {
    for (const NoteEntry& note : result.GameplayNotes) {
        engine::Log(fmt::format("🎵: [{}] {} ({}) | {}s -> {}s | {}s | Vel: {}| Channel {}", note.TrackName, note.Pitch,
                                note.NoteNumber, note.StartTime, note.EndTime, note.Duration, note.Velocity,
                                note.ChannelName));
    }
}
// `before` lands directly in front of the note number, so it has to bring its own space, as in
// "Note ".
void MidiRuntimeTest::LogMarkers(const MidiParseResult& result, std::string_view before) {
    for (const NoteMarker& marker : result.RelationMarkers)
        engine::Log(
            fmt::format("🔗 Marker: {}{} at {}s | Tag: {}", before, marker.NoteNumber, marker.StartTime, marker.Tag));
}

void MidiRuntimeTest::OnMidiLoaded(const MidiParseResult& result) const {
    engine::Log(" MIDI file parsed!");
    engine::Log(fmt::format("TPQN: {}", result.TicksPerQuarterNote));
    LogTracks(result, _config.Get());
    LogTempos(result);
    LogNotes(result);
    LogMarkers(result);
}

}  // namespace game::vellotap
