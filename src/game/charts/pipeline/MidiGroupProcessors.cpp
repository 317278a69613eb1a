#include "game/charts/pipeline/MidiGroupProcessors.h"

#include "game/charts/midi/ChartReading.h"
#include "game/charts/midi/LaneDraw.h"
#include "game/charts/midi/NoteCodes.h"

namespace game::midi {

void MidiGroupProcessor::Process(NoteList& notes, const MidiProcessingContext&) {
    std::vector<std::vector<NoteData*>> groups;  // in the order of their first notes
    std::unordered_map<int, std::size_t> groupAt;
    for (const NotePtr& note : notes) {
        if (!IsNoteValid(*note)) continue;
        const auto [at, isNew] = groupAt.try_emplace(note->midiTimeOn, groups.size());
        if (isNew) groups.emplace_back();
        groups[at->second].push_back(note.get());
    }

    NoteSet removed;
    for (const auto& group : groups) {
        if (group.size() != 4) continue;
        if (IsConfigEnabled) {
            Merge(*group[0], notes);
            removed.insert({group[1], group[2], group[3]});
        } else {
            Thin(*group[1], *group[2]);
            removed.insert({group[0], group[3]});
        }
    }
    RemoveNotes(notes, removed);
}

void MidiGroupProcessor::Thin(NoteData&, NoteData&) const {}

bool MidiAllLaneFlickNoteProcessor::IsNoteValid(const NoteData& note) const {
    return HasFlickVelocity(note) && IsCoreNote(note) && note.type == NoteDataType::Single;
}

void MidiAllLaneFlickNoteProcessor::Merge(NoteData& first, const NoteList&) const {
    CoverAllLanes(first, NoteDataType::All_Lane_Flick);
}

void MidiAllLaneFlickNoteProcessor::Thin(NoteData& second, NoteData& third) const {
    second.velocity = third.velocity = 98;
}

bool MidiAllLaneStrongNoteProcessor::IsNoteValid(const NoteData& note) const {
    return note.velocity == kGroupVelocity && IsCoreNote(note) && note.type == NoteDataType::Single;
}

void MidiAllLaneStrongNoteProcessor::Merge(NoteData& first, const NoteList& notes) const {
    if (!Config.ReplaceStrongNoteWithSingle) return CoverAllLanes(first, NoteDataType::All_Lane_Strong);
    const auto at = std::ranges::find(notes, &first, &NotePtr::get);
    first.laneIndex = at == notes.begin() ? DrawLane({}) : DrawLane({(*std::prev(at))->laneIndex});
    first.forceLanePos = true;
}

bool MidiSpamNoteProcessor::IsNoteValid(const NoteData& note) const {
    return note.velocity == kGroupVelocity && note.type == NoteDataType::Multi;
}

void MidiSpamNoteProcessor::Merge(NoteData& first, const NoteList&) const { CoverAllLanes(first, NoteDataType::Spam); }

}  // namespace game::midi
