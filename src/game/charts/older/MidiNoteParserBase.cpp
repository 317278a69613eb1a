#include "game/charts/older/MidiNoteParserBase.h"

#include "game/charts/ISongData.h"
#include "game/charts/midi/ChartReading.h"
#include "game/charts/midi/MidiFile.h"

namespace game::midi {

MidiNoteParserBase::Reading MidiNoteParserBase::Read(const ISongData& song, MidiFile& file, const ChartTracks& tracks) {
    std::vector<MidiEvent> metaEvents = file.MetaEvents();
    const TempoMap tempo(metaEvents, file.division);
    const float tickPerTile = ReadTickPerTile(metaEvents, tempo, song.NoteTimeUnit());
    ChartFacts::Latest().TickPerTile = tickPerTile;
    return {std::move(metaEvents), tempo, tracks.Events(file), tickPerTile};
}

void MidiNoteParserBase::Publish(const std::vector<TimedMood>& moods) const {
    RequireDistinctTimes(moods);
    session_.checkOverlappedNotes = true;
    session_.moodMapListNew = moods;
}

}  // namespace game::midi
