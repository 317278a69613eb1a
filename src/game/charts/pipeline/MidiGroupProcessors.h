#pragma once
#include "game/charts/pipeline/MidiProcessor.h"

namespace game::midi {

// Four marked notes on one tick stand for one note over all lanes. Where such notes are switched off, the middle two
// of the four stay.
class MidiGroupProcessor : public IMidiNoteProcessor {
public:
    void Process(NoteList& notes, const MidiProcessingContext& context) override;

protected:
    virtual void Merge(NoteData& first, const NoteList& notes) const = 0;
    virtual void Thin(NoteData& second, NoteData& third) const;
};

class MidiAllLaneFlickNoteProcessor : public MidiGroupProcessor {
public:
    int Priority() const override { return 1; }
    bool IsNoteValid(const NoteData& note) const override;

private:
    void Merge(NoteData& first, const NoteList& notes) const override;
    void Thin(NoteData& second, NoteData& third) const override;
};

struct AllLaneStrongConfig {
    bool ReplaceStrongNoteWithSingle = false;  // a plain tap on a lane drawn by chance
};

class MidiAllLaneStrongNoteProcessor : public MidiGroupProcessor {
public:
    AllLaneStrongConfig Config;
    int Priority() const override { return 1; }
    bool IsNoteValid(const NoteData& note) const override;

private:
    void Merge(NoteData& first, const NoteList& notes) const override;
};

class MidiSpamNoteProcessor : public MidiGroupProcessor {
public:
    int Priority() const override { return 2; }
    bool IsNoteValid(const NoteData& note) const override;

private:
    void Merge(NoteData& first, const NoteList& notes) const override;
};

}  // namespace game::midi
