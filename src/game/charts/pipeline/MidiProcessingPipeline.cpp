#include "game/charts/pipeline/MidiProcessingPipeline.h"

namespace game::midi {

namespace {

template <class P>
std::vector<std::shared_ptr<P>> InRunOrder(std::vector<std::shared_ptr<P>> processors) {
    std::ranges::stable_sort(processors, {}, [](const auto& processor) { return processor->Priority(); });
    return processors;
}

}  // namespace

void MidiProcessingPipeline::AddNoteProcessor(std::shared_ptr<IMidiNoteProcessor> processor) {
    noteProcessors_.push_back(std::move(processor));
}

void MidiProcessingPipeline::AddDataProcessor(std::shared_ptr<IMidiDataProcessor> processor) {
    const IMidiDataProcessor& added = *processor;
    const bool known = std::ranges::any_of(dataProcessors_, [&](const auto& other) {
        const IMidiDataProcessor& present = *other;
        return typeid(present) == typeid(added);
    });
    if (!known) dataProcessors_.push_back(std::move(processor));
}

MidiDataProcessResult MidiProcessingPipeline::ProcessMidiData(std::span<const engine::MidiEvent> events,
                                                              const MidiProcessingContext& context) const {
    MidiDataProcessResult result;
    for (const auto& processor : InRunOrder(dataProcessors_)) processor->Process(events, context, result);
    return result;
}

void MidiProcessingPipeline::ProcessNoteData(NoteList& notes, const MidiProcessingContext& context) const {
    for (const auto& processor : InRunOrder(noteProcessors_)) processor->Process(notes, context);
}

}  // namespace game::midi
