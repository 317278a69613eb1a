#include "game/charts/pipeline/MidiDataProcessors.h"

#include "engine/base/Log.h"
#include "engine/sound/midi/MidiFile.h"
#include "game/charts/midi/ChartError.h"
#include "game/charts/midi/ChartReading.h"
#include "game/charts/pipeline/MidiDataProcessResult.h"

namespace game::midi {

namespace {

template <class T>
void Store(MidiDataProcessResult& result, const char* processor, const std::string& key, T data) {
    if (!result.TryAdd(key, std::move(data)))
        engine::LogWarning("[" + std::string(processor) + "] Key " + key + " already exists in processed cache.");
}

}  // namespace

void MidiBaseNoteProcessor::Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context,
                                    MidiDataProcessResult& result) {
    Store(result, "MidiBaseNoteProcessor", DataKey, Process(midiData, context));
}

NoteList MidiBaseNoteProcessor::Process(std::span<const engine::MidiEvent> midiData,
                                        const MidiProcessingContext& context) const {
    NoteList notes = PairNotes(midiData, context.Tempo, context.TickPerTile, context.SongData);
    for (const NotePtr& note : notes) note->forceLanePos = true;
    SortByTick(notes);
    notes.back()->isLastNote = true;
    return notes;
}

void MidiSpeedTempoDataProcessor::Process(std::span<const engine::MidiEvent>, const MidiProcessingContext& context,
                                          MidiDataProcessResult& result) {
    auto speeds = ReadSpeeds(context.MidiTempoEvents, context.Tempo, context.TickPerTile);
    RequireDistinctTimes(speeds);
    Store(result, "MidiSpeedTempoDataProcessor", DataKey, std::move(speeds));
}

void MidiMoodDataProcessor::Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context,
                                    MidiDataProcessResult& result) {
    const auto relation = context.MidiTracks.find("relation");
    if (relation == context.MidiTracks.end()) return;
    if (!relation->second) throw ChartError("the chart has no relation track");
    auto moods = ReadMoods(*relation->second, FirstNoteOn(midiData), context.Tempo, context.SongData);
    RequireDistinctTimes(moods);
    Store(result, "MidiMoodDataProcessor", DataKey, std::move(moods));
}

}  // namespace game::midi
