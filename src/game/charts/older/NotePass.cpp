#include "game/charts/older/NotePass.h"

#include "engine/base/Log.h"
#include "game/charts/midi/NoteChains.h"
#include "game/charts/midi/NoteCodes.h"

namespace game::midi {

void NotePass::Run() {
    const NoteData* previous = nullptr;
    for (index_ = 0; index_ < notes_.size(); index_++) {
        const NotePtr note = notes_[index_];  // the list may grow
        if (removed_.contains(note.get()) || placed_.contains(note.get())) continue;
        if (previous && previous->midiTimeOn == note->midiTimeOn && previous->nodeID == note->nodeID) {
            engine::LogError("xxx duplicate note: " + std::to_string(note->midiTimeOn));
            removed_.insert(note.get());
            continue;
        }
        MergeGroups();
        if (!IsRepeated(*note)) {
            previous = Place(note);
        } else if (note->velocity < kPairVelocity) {
            removed_.insert(note.get());
        } else {
            MergeRepeated(*note);
            previous = note.get();
        }
    }
    RemoveNotes(notes_, removed_);
}

bool NotePass::IsShort(const NoteData& note) const {
    return static_cast<float>(note.midiDuration) <= 0.8f * tickPerTile_;
}

bool NotePass::IsRepeated(const NoteData& note) const {
    if (!IsShort(note) || index_ + 1 >= notes_.size()) return false;
    const NoteData& next = *notes_[index_ + 1];
    return next.nodeID == note.nodeID && std::abs(next.midiTimeOn - note.MidiTimeOff()) <= 4;
}

void NotePass::MergeRepeated(NoteData& note) {
    const std::size_t first = index_;
    while (index_ + 1 < notes_.size() && notes_[index_ + 1]->nodeID == note.nodeID && IsShort(*notes_[index_ + 1]))
        removed_.insert(notes_[++index_].get());
    if (index_ == first) {
        removed_.insert(&note);
        return;
    }
    Span(note, *notes_[index_]);
    if (note.velocity == kSlideVelocity && bigTiles_) {
        CoverAllLanes(note, NoteDataType::Big_Tile);
        note.numberOfTap = static_cast<int>(index_ - first);
    } else {
        note.type = repeatedType_;
    }
}

NoteList NotePass::FindSlideChain(const NoteData& head, int& end, std::optional<int> velocity) const {
    NoteList chain;
    for (const NotePtr& note : After()) {
        if (end - note->midiTimeOn <= kChainTicks) break;
        if (!IsNear(head, *note) || (velocity && note->velocity != *velocity)) continue;
        end = note->MidiTimeOff();
        chain.push_back(note);
    }
    return chain;
}

NoteList NotePass::FindSupported(const NoteData& support, int end) const {
    NoteList found;
    const auto tick = [](const NotePtr& note) { return note->midiTimeOn; };
    for (auto at = std::ranges::lower_bound(notes_, support.midiTimeOn, {}, tick);
         at != notes_.end() && (*at)->midiTimeOn < end; ++at)
        if ((*at)->nodeID > 95) found.push_back(*at);
    return found;
}

void NotePass::AddPartner(NoteData& note) {
    const auto opposite = [](int lane) { return (lane + 2) % 4; };
    if (note.type == NoteDataType::Single) note.type = NoteDataType::Dual_Single;
    else if (note.type == NoteDataType::Multi) note.type = NoteDataType::Dual_Multi;
    else if (note.type == NoteDataType::Slide) note.type = NoteDataType::Dual_Slide;

    const NotePtr partner = note.Clone();
    if (partner->type == NoteDataType::Dual_Slide) {
        for (int& lane : *partner->segmentLane) lane = opposite(lane);
        partner->laneSlider = partner->segmentLane->back();
    }
    partner->laneIndex = opposite(note.laneIndex);
    partner->nodeID = partner->laneIndex + 96;
    notes_.insert(notes_.begin() + static_cast<std::ptrdiff_t>(index_), partner);
    index_++;
}

}  // namespace game::midi
