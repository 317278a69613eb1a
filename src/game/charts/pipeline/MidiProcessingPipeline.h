#pragma once
#include "game/charts/pipeline/MidiDataProcessResult.h"
#include "game/charts/pipeline/MidiProcessor.h"

namespace game::midi {

// First the data processors read the events, then the note processors rework the notes.
class MidiProcessingPipeline {
public:
    void AddNoteProcessor(std::shared_ptr<IMidiNoteProcessor> processor);
    void AddDataProcessor(std::shared_ptr<IMidiDataProcessor> processor);  // the first of each class stays

    MidiDataProcessResult ProcessMidiData(std::span<const engine::MidiEvent> events,
                                          const MidiProcessingContext& context) const;
    void ProcessNoteData(NoteList& notes, const MidiProcessingContext& context) const;

private:
    std::vector<std::shared_ptr<IMidiNoteProcessor>> noteProcessors_;
    std::vector<std::shared_ptr<IMidiDataProcessor>> dataProcessors_;
};

}  // namespace game::midi
