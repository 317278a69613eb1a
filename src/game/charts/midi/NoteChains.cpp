/*
 * Collects the notes that continue a long note and folds them into it. The two finders only gather
 * members and change nothing; CombineSegmentNote then rewrites the head and enters the members in
 * the removal set, so the caller still has to delete them from its list.
 */
#include "game/charts/midi/NoteChains.h"

namespace game::midi {

bool IsNear(const NoteData& head, const NoteData& note) { return std::abs(note.nodeID - head.nodeID) <= 3; }

NoteList FindWavyChain(const NoteData& head, std::span<const NotePtr> candidates) {
    NoteList chain;
    const NoteData* previous = &head;
    for (const NotePtr& note : candidates) {
        // Negative for a gap: after an end at 480, a start at 483 gives -3 and may join, while 486
        // gives -6 and ends the search.
        const int overlap = previous->MidiTimeOff() - note->midiTimeOn;
        if (overlap < -kChainTicks) break;  // all later ones begin later still
        if (!IsNear(head, *note) || std::abs(note->laneIndex - previous->laneIndex) != 1 || overlap > kChainTicks)
            continue;
        if (overlap > 0) break;
        if (note->velocity != head.velocity) continue;
        chain.push_back(note);
        previous = note.get();
    }
    return chain;
}

NoteList FindTraceChain(const NoteData& head, std::span<const NotePtr> candidates) {
    NoteList chain;
    const NoteData* previous = &head;
    for (const NotePtr& note : candidates) {
        // Members must overlap by at least 6 ticks. Testing this before the velocity is sound
        // because later candidates start no earlier.
        if (previous->MidiTimeOff() - note->midiTimeOn <= kChainTicks) break;
        if (note->velocity != head.velocity || !IsNear(head, *note)) continue;
        chain.push_back(note);
        previous = note.get();
    }
    return chain;
}

void Span(NoteData& note, const NoteData& last) {
    note.midiDuration = last.MidiTimeOff() - note.midiTimeOn;
    note.duration = last.timeAppear + last.realDuration - note.timeAppear;
    note.durationScaleApplied = note.duration / note.speedBegin;
}

// The chain must not be empty. With a head at tick 0, members at 100 and 200 and an end at 300,
// the segments are 100 and 200 ticks long: one per member, together the whole length. There is one
// stage more than there are segments.
void CombineSegmentNote(const NoteList& chain, NoteSet& removed, NoteData& head, NoteDataType type) {
    std::vector<int> lanes, ticks;
    std::vector<float> durations, stages;
    // A segment reaches from the start of one note to the start of the next, the last one to the chain's end.
    // A stage is the time spent on a lane; the head's own comes first.
    const NoteData* previous = &head;
    for (const NotePtr& note : chain) {
        const bool isLast = note == chain.back();
        const float end = isLast ? note->timeAppear + note->realDuration : note->timeAppear;
        const int endTick = isLast ? note->MidiTimeOff() : note->midiTimeOn;
        lanes.push_back(note->laneIndex);
        ticks.push_back(endTick - previous->midiTimeOn);
        durations.push_back((end - previous->timeAppear) / head.speedBegin);
        stages.push_back((note->timeAppear - previous->timeAppear) / head.speedBegin);
        removed.insert(note.get());
        previous = note.get();
    }
    const NoteData& last = *chain.back();
    stages.push_back(last.realDuration / head.speedBegin);

    head.segmentLane = std::move(lanes);
    head.segmentMidi = std::move(ticks);
    head.segmentDurationScaled = std::move(durations);
    head.segmentNoteDuration = std::move(stages);
    Span(head, last);
    head.type = type;
    head.laneSlider = last.laneIndex;
}

}  // namespace game::midi
