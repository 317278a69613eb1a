#pragma once
// Long notes that are marked as one: a head and the members that follow it.
#include <span>

#include "game/charts/midi/ChartReading.h"

namespace game::midi {

// How near the end of one note and the start of the next must be to count as one movement.
constexpr int kChainTicks = 5;

// The notes that go on where the head ends, one lane to the side each time, with the head's velocity.
// The candidates follow the head in the chart.
NoteList FindWavyChain(const NoteData& head, std::span<const NotePtr> candidates);

// The notes that begin before the one before them ends, on any lane, with the head's velocity.
NoteList FindTraceChain(const NoteData& head, std::span<const NotePtr> candidates);

// Notes further than this from the head's number never join it.
bool IsNear(const NoteData& head, const NoteData& note);

// Makes the head one note of the given type that spans the whole chain, and marks the members as removed.
void CombineSegmentNote(const NoteList& chain, NoteSet& removed, NoteData& head, NoteDataType type);

// Lets a note last to the end of a later one.
void Span(NoteData& note, const NoteData& last);

}  // namespace game::midi
