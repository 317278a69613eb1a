#include "game/charts/pipeline/MidiChainProcessors.h"

#include "game/charts/midi/NoteChains.h"
#include "game/charts/midi/NoteCodes.h"

namespace game::midi {

bool MidiSlideNoteProcessor::IsNoteValid(const NoteData& note) const {
    return note.type == NoteDataType::Multi && note.velocity == kSlideVelocity;
}

void MidiSlideNoteProcessor::Process(NoteList& notes, const MidiProcessingContext&) {
    if (!IsConfigEnabled) return;
    NoteSet removed;
    for (std::size_t i = 0; i < notes.size(); i++) {
        NoteData& head = *notes[i];
        if (!IsNoteValid(head)) continue;
        NoteList chain;
        int end = head.MidiTimeOff();
        while (i + 1 < notes.size()) {
            const NotePtr& next = notes[i + 1];
            if (!IsNear(head, *next) || end - next->midiTimeOn <= kChainTicks || next->velocity != kSlideVelocity)
                break;
            chain.push_back(next);
            end = next->MidiTimeOff();
            i++;
        }
        if (!chain.empty()) CombineSegmentNote(chain, removed, head, NoteDataType::Slide);
    }
    RemoveNotes(notes, removed);
}

bool MidiChainProcessor::IsNoteValid(const NoteData& note) const {
    return note.type == NoteDataType::Multi && HasChainVelocity(note);
}

void MidiChainProcessor::Process(NoteList& notes, const MidiProcessingContext&) {
    if (!IsConfigEnabled) return;
    NoteList marked;
    std::ranges::copy_if(notes, std::back_inserter(marked), [this](const NotePtr& note) { return IsNoteValid(*note); });
    NoteSet removed;
    for (std::size_t i = 0; i < marked.size(); i++) {
        if (removed.contains(marked[i].get())) continue;
        const NoteList chain = findChain_(*marked[i], std::span(marked).subspan(i + 1));
        if (!chain.empty()) CombineSegmentNote(chain, removed, *marked[i], type_);
    }
    RemoveNotes(notes, removed);
}

MidiWavyNoteProcessor::MidiWavyNoteProcessor() : MidiChainProcessor(NoteDataType::Wavy, &FindWavyChain) {}
MidiTraceNoteProcessor::MidiTraceNoteProcessor() : MidiChainProcessor(NoteDataType::Trace_Tile, &FindTraceChain) {}

}  // namespace game::midi
