#pragma once
#include "game/charts/pipeline/MidiProcessor.h"

namespace game::midi {

// Finds the notes themselves; they are sorted by tick, those of one tick in the order they end.
class MidiBaseNoteProcessor : public IMidiDataProcessor {
public:
    explicit MidiBaseNoteProcessor(std::string key) : DataKey(std::move(key)) {}
    int Priority() const override { return -10000; }
    void Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context,
                 MidiDataProcessResult& result) override;
    NoteList Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context) const;

    std::string DataKey;
};

// Finds how fast the tiles scroll, from the tempo.
class MidiSpeedTempoDataProcessor : public IMidiDataProcessor {
public:
    explicit MidiSpeedTempoDataProcessor(std::string key) : DataKey(std::move(key)) {}
    int Priority() const override { return 0; }
    void Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context,
                 MidiDataProcessResult& result) override;

    std::string DataKey;
};

// Finds where the mood changes, from the relation track.
class MidiMoodDataProcessor : public IMidiDataProcessor {
public:
    explicit MidiMoodDataProcessor(std::string key) : DataKey(std::move(key)) {}
    int Priority() const override { return 0; }
    void Process(std::span<const engine::MidiEvent> midiData, const MidiProcessingContext& context,
                 MidiDataProcessResult& result) override;

    std::string DataKey;
};

}  // namespace game::midi
