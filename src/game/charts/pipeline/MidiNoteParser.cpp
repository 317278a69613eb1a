#include "game/charts/pipeline/MidiNoteParser.h"

#include "engine/base/Log.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/TempoMap.h"
#include "game/charts/ISongData.h"
#include "game/charts/MidiParserConfig.h"
#include "game/charts/midi/ChartReading.h"
#include "game/charts/pipeline/MidiDataProcessors.h"

namespace game::midi {

namespace {

constexpr const char* kNotes = "NoteData";
constexpr const char* kSpeeds = "SpeedTempoData";
constexpr const char* kMoods = "MoodData";

}  // namespace

MidiNoteParser::MidiNoteParser(const MidiParserConfig& config) {
    pipeline_.AddDataProcessor(std::make_shared<MidiBaseNoteProcessor>(kNotes));
    pipeline_.AddDataProcessor(std::make_shared<MidiSpeedTempoDataProcessor>(kSpeeds));
    pipeline_.AddDataProcessor(std::make_shared<MidiMoodDataProcessor>(kMoods));
    for (const auto& processor : config.NoteProcessors) pipeline_.AddNoteProcessor(processor);
}

void MidiNoteParser::ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                                 const ChartCallbacks& callbacks) {
    const std::vector<engine::MidiEvent> metaEvents = file.MetaEvents();
    const engine::TempoMap tempo(metaEvents, file.division);
    const MidiProcessingContext context{
        .SongData = song,
        .MidiTempoEvents = metaEvents,
        .MidiTracks = {{"main", tracks.main}, {"relation", tracks.relation}},
        .Tempo = tempo,
        .TickPerTile = ReadTickPerTile(metaEvents, tempo, song.NoteTimeUnit()),
    };
    try {
        Parse(tracks.Events(file), context, callbacks);
    } catch (const std::exception& failure) {
        if (callbacks.OnError) callbacks.OnError({std::string(Name()), false, failure.what()});
        throw;
    }
}

void MidiNoteParser::Parse(std::span<const engine::MidiEvent> events, const MidiProcessingContext& context,
                           const ChartCallbacks& callbacks) const {
    const MidiDataProcessResult data = pipeline_.ProcessMidiData(events, context);
    NoteList notes = data.Get<NoteList>(kNotes);
    pipeline_.ProcessNoteData(notes, context);
    if (callbacks.OnProgress) callbacks.OnProgress(1, notes);

    RemoveDuplicates(notes);
    GenerateNoteEvent(notes, context.SongData);
    if (!callbacks.OnComplete) return;
    callbacks.OnComplete({
        .ParserName = std::string(Name()),
        .TickPerTile = context.TickPerTile,
        .NotesList = std::move(notes),
        .MoodMap = data.Get<std::vector<TimedMood>>(kMoods),
        .SpeedTempo = data.Get<std::vector<TimedSpeed>>(kSpeeds),
    });
}

void RemoveDuplicates(NoteList& notes) {
    NoteSet removed;
    const NoteData* previous = nullptr;
    for (const NotePtr& note : notes) {
        if (previous && previous->midiTimeOn == note->midiTimeOn && previous->nodeID == note->nodeID) {
            engine::LogError("xxx duplicate note: " + std::to_string(note->midiTimeOn));
            removed.insert(note.get());
        } else {
            previous = note.get();
        }
    }
    RemoveNotes(notes, removed);
}

}  // namespace game::midi
