#pragma once
#include "game/charts/pipeline/MidiProcessor.h"

namespace game::midi {

// Taps of a flick's velocity are swiped instead.
class MidiFlickNoteProcessor : public IMidiNoteProcessor {
public:
    int Priority() const override { return 5; }
    void Process(NoteList& notes, const MidiProcessingContext& context) override;
    bool IsNoteValid(const NoteData& note) const override;
};

}  // namespace game::midi
