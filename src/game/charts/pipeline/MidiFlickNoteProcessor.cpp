#include "game/charts/pipeline/MidiFlickNoteProcessor.h"

#include "game/charts/midi/NoteCodes.h"

namespace game::midi {

void MidiFlickNoteProcessor::Process(NoteList& notes, const MidiProcessingContext&) {
    if (!IsConfigEnabled) return;
    for (const NotePtr& note : notes) {
        if (!IsNoteValid(*note)) continue;
        if (note->type == NoteDataType::Single) note->type = NoteDataType::Single_Flick;
        else if (note->type == NoteDataType::Dual_Single) note->type = NoteDataType::Dual_Single_Flick;
    }
}

bool MidiFlickNoteProcessor::IsNoteValid(const NoteData& note) const { return HasFlickVelocity(note); }

}  // namespace game::midi
