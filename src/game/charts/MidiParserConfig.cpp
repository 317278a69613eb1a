/*
 * Builds the list of processors for special notes from the switches in ChartNoteKinds. A kind that
 * is switched off still has its processor in the list, only marked as disabled.
 */
#include "game/charts/MidiParserConfig.h"

#include "game/charts/pipeline/MidiChainProcessors.h"
#include "game/charts/pipeline/MidiFlickNoteProcessor.h"
#include "game/charts/pipeline/MidiGroupProcessors.h"

namespace game::midi {

// ReplaceStrongNoteWithSingle is left out and so stays false: it changes how one kind is treated
// and adds none.
ChartNoteKinds ChartNoteKinds::All() {
    return {.SlideTile = true,
            .WavyAndFlickNote = true,
            .TraceNote = true,
            .AllLaneFlickNote = true,
            .AllLaneStrongNote = true,
            .SpamNote = true};
}

MidiParserConfig MakeMidiParserConfig(const ChartNoteKinds& kinds) {
    MidiParserConfig config;
    // The lambda receives each processor under its concrete type, and the list then keeps it as an
    // IMidiNoteProcessor.
    const auto add = [&](auto processor, bool enabled) {
        processor->IsConfigEnabled = enabled;
        config.NoteProcessors.push_back(std::move(processor));
    };
    add(std::make_shared<MidiSlideNoteProcessor>(), kinds.SlideTile);
    add(std::make_shared<MidiFlickNoteProcessor>(), kinds.WavyAndFlickNote);
    add(std::make_shared<MidiWavyNoteProcessor>(), kinds.WavyAndFlickNote);
    add(std::make_shared<MidiTraceNoteProcessor>(), kinds.TraceNote);
    add(std::make_shared<MidiAllLaneFlickNoteProcessor>(), kinds.AllLaneFlickNote);
    auto strong = std::make_shared<MidiAllLaneStrongNoteProcessor>();
    // Set while the pointer still has its concrete type and before it is moved away.
    strong->Config.ReplaceStrongNoteWithSingle = kinds.ReplaceStrongNoteWithSingle;
    add(std::move(strong), kinds.AllLaneStrongNote);
    add(std::make_shared<MidiSpamNoteProcessor>(), kinds.SpamNote);
    return config;
}

}  // namespace game::midi
