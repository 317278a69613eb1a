#pragma once
#include "game/charts/pipeline/MidiProcessor.h"

namespace game::midi {

// A run of overlapping long notes becomes one slide.
class MidiSlideNoteProcessor : public IMidiNoteProcessor {
public:
    int Priority() const override { return 2; }
    void Process(NoteList& notes, const MidiProcessingContext& context) override;
    bool IsNoteValid(const NoteData& note) const override;
};

// What wavy and trace notes share: marked long notes, folded into the first of each chain.
class MidiChainProcessor : public IMidiNoteProcessor {
public:
    void Process(NoteList& notes, const MidiProcessingContext& context) override;
    bool IsNoteValid(const NoteData& note) const override;

protected:
    using ChainFinder = NoteList (*)(const NoteData& head, std::span<const NotePtr> candidates);
    MidiChainProcessor(NoteDataType type, ChainFinder findChain) : type_(type), findChain_(findChain) {}

private:
    NoteDataType type_;
    ChainFinder findChain_;
};

class MidiWavyNoteProcessor : public MidiChainProcessor {
public:
    MidiWavyNoteProcessor();
    int Priority() const override { return 6; }
};

class MidiTraceNoteProcessor : public MidiChainProcessor {
public:
    MidiTraceNoteProcessor();
    int Priority() const override { return 7; }
};

}  // namespace game::midi
