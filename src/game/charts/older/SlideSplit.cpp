#include "game/charts/older/SlideSplit.h"

namespace game::midi {

namespace {

void SetLength(NoteData& note, int ticks, float seconds, float tickPerTile) {
    const bool isLong = static_cast<float>(ticks) > tickPerTile;
    note.midiDuration = ticks;
    note.type = isLong ? NoteDataType::Multi : NoteDataType::Single;
    note.duration = isLong ? seconds : 0;
    note.durationScaleApplied = note.duration / note.speedBegin;
}

void EndAt(NoteData& note, const NoteData& next, float tickPerTile) {
    SetLength(note, next.midiTimeOn - note.midiTimeOn, next.timeAppear - note.timeAppear, tickPerTile);
}

// The nearest lane that neither neighbour has, always going the same way round.
int FreeLane(int lane, int before, int after) {
    const int step = lane < before ? 3 : 1;
    while (lane == before || lane == after) lane = (lane + step) % 4;
    return lane;
}

void SpreadLanes(const NoteList& kept, const NoteList& chain) {
    const int last = chain.back()->laneIndex;
    std::vector<int> lanes;
    for (const NotePtr& note : chain) lanes.push_back(note->laneIndex);
    kept.back()->laneIndex = last;
    int before = kept.front()->laneIndex;
    for (std::size_t i = 1; i + 1 < kept.size(); i++)
        before = kept[i]->laneIndex = FreeLane(lanes[i - 1], before, last);
}

}  // namespace

NoteList SplitSlide(const NotePtr& head, const NoteList& chain, float tickPerTile, NoteSet& removed) {
    NoteList kept{head};
    for (const NotePtr& note : std::span(chain).first(chain.size() - 1)) {
        if (static_cast<float>(note->midiTimeOn - kept.back()->midiTimeOn) < 0.8f * tickPerTile) {
            removed.insert(note.get());
        } else {
            EndAt(*kept.back(), *note, tickPerTile);
            kept.push_back(note);
        }
    }

    const NotePtr& last = chain.back();
    NoteData& current = *kept.back();
    const int gap = last->midiTimeOn - current.midiTimeOn;
    if (static_cast<float>(std::min(gap, last->midiDuration)) >= tickPerTile) {
        EndAt(current, *last, tickPerTile);
        kept.push_back(last);
    } else {
        SetLength(current, last->MidiTimeOff() - current.midiTimeOn,
                  last->timeAppear + last->realDuration - current.timeAppear, tickPerTile);
        removed.insert(last.get());
    }

    if (kept.size() > 1) SpreadLanes(kept, chain);
    if (kept.size() == 2 && kept[0]->laneIndex == kept[1]->laneIndex) {
        NoteData &first = *kept[0], &second = *kept[1];
        first.type = NoteDataType::Multi;
        first.midiDuration = second.MidiTimeOff() - first.midiTimeOn;
        first.duration += second.duration;
        first.durationScaleApplied = first.duration / first.speedBegin;
        removed.insert(&second);
        kept.pop_back();
    }
    return kept;
}

}  // namespace game::midi
