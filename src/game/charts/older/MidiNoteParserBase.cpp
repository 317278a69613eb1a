/*
 * Gathers the tempo, tile length and events a parser starts from, and later passes its moods to
 * the session. The events are only viewed, so the file and its tracks must outlive the Reading.
 */
#include "game/charts/older/MidiNoteParserBase.h"

#include "engine/sound/midi/MidiFile.h"
#include "game/charts/ISongData.h"
#include "game/charts/midi/ChartReading.h"

namespace game::midi {

MidiNoteParserBase::Reading MidiNoteParserBase::Read(const ISongData& song, engine::MidiFile& file,
                                                     const ChartTracks& tracks) {
    std::vector<engine::MidiEvent> metaEvents = file.MetaEvents();
    const engine::TempoMap tempo(metaEvents, file.division);
    const float tickPerTile = ReadTickPerTile(metaEvents, tempo, song.NoteTimeUnit());
    ChartFacts::Latest().TickPerTile = tickPerTile;
    return {std::move(metaEvents), tempo, tracks.Events(file), tickPerTile};
}

void MidiNoteParserBase::Publish(const std::vector<TimedMood>& moods) const {
    // Comes first so that a failed check leaves the session untouched.
    RequireDistinctTimes(moods);
    session_.checkOverlappedNotes = true;
    session_.moodMapListNew = moods;
}

}  // namespace game::midi
