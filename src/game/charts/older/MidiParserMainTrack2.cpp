#include "game/charts/older/MidiParserMainTrack2.h"

#include "engine/sound/midi/MidiFile.h"
#include "game/charts/ISongData.h"
#include "game/charts/midi/NoteCodes.h"
#include "game/charts/older/MainTrack2Pass.h"

namespace game::midi {

namespace {

// Every track tells the speeds anew from its start. Nothing is left to fall back on here, so they are put in order
// rather than refused.
std::vector<TimedSpeed> InOrder(std::vector<TimedSpeed> speeds) {
    std::ranges::stable_sort(speeds, {}, &TimedSpeed::first);
    const auto repeats = [](const TimedSpeed& a, const TimedSpeed& b) {
        return a.first == b.first || a.second == b.second;
    };
    speeds.erase(std::unique(speeds.begin(), speeds.end(), repeats), speeds.end());
    return speeds;
}

}  // namespace

void MidiParserMainTrack2::ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                                       const ChartCallbacks& callbacks) {
    const Reading reading = Read(song, file, tracks);
    std::vector<TimedMood> moods;
    if (rules_.MoodChange && tracks.relation)
        moods = ReadMoods(*tracks.relation, FirstNoteOn(reading.events), reading.tempo, song);
    Publish(moods);

    NoteList notes = PairNotes(reading.events, reading.tempo, reading.tickPerTile, song);
    for (const NotePtr& note : notes) note->forceLanePos = true;
    notes.back()->isLastNote = true;
    if (callbacks.OnProgress) callbacks.OnProgress(1, notes);

    SortByTick(notes);
    MainTrack2Pass(notes, reading.tickPerTile, rules_).Run();
    GenerateNoteEvent(notes, song);
    if (rules_.kinds.WavyAndFlickNote)
        for (const NotePtr& note : notes)
            if (note->type == NoteDataType::Single && HasFlickVelocity(*note)) note->type = NoteDataType::Single_Flick;
    QueueTutorials(notes);

    MidiNoteParserResult result;
    result.ParserName = Name();
    result.TickPerTile = reading.tickPerTile;
    result.NotesList = std::move(notes);
    result.MoodMap = std::move(moods);
    if (rules_.TempoFollow)
        result.SpeedTempo = InOrder(ReadSpeeds(reading.metaEvents, reading.tempo, reading.tickPerTile));
    if (callbacks.OnComplete) callbacks.OnComplete(result);
}

void MidiParserMainTrack2::QueueTutorials(const NoteList& notes) const {
    struct Tutorial {
        int number;
        std::initializer_list<NoteDataType> kinds;
    };
    constexpr int bigTile = 3;
    static const Tutorial tutorials[] = {
        {4, {NoteDataType::Single_Flick, NoteDataType::Dual_Single_Flick}},
        {5, {NoteDataType::Wavy}},
        {1, {NoteDataType::Slide}},
        {6, {NoteDataType::Trace_Tile}},
        {7, {NoteDataType::Spam}},
        {bigTile, {NoteDataType::Big_Tile}},
    };
    session_.music_tut = 0;
    session_.music_tut_list = {};
    for (const Tutorial& tutorial : tutorials) {
        const bool isPlayed = std::ranges::any_of(notes, [&](const NotePtr& note) {
            return std::ranges::find(tutorial.kinds, note->type) != tutorial.kinds.end();
        });
        if (!isPlayed || (rules_.IsTutorialSeen && rules_.IsTutorialSeen(tutorial.number))) continue;
        session_.music_tut_list.push(tutorial.number);
        if (tutorial.number == bigTile) session_.music_tut = bigTile;
    }
}

}  // namespace game::midi
