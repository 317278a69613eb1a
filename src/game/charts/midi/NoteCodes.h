#pragma once
// How a chart's writer marks notes: by note number and velocity.
#include "game/charts/NoteData.h"

namespace game::midi {

constexpr int kGroupVelocity = 70;   // four at once: strong or spam over all lanes
constexpr int kPairVelocity = 100;   // from here to 126, in older charts: one of two notes at once
constexpr int kSlideVelocity = 127;  // in older charts also big tiles

inline bool IsCoreNote(const NoteData& note) { return note.nodeID >= 96 && note.nodeID <= 99; }
inline bool HasFlickVelocity(const NoteData& note) { return note.velocity >= 96 && note.velocity <= 99; }
inline bool HasChainVelocity(const NoteData& note) { return note.velocity == 89 || note.velocity == 90; }

inline bool HasPairVelocity(const NoteData& note) {
    return note.velocity >= kPairVelocity && note.velocity < kSlideVelocity;
}
inline bool IsSupportNote(const NoteData& note) { return note.nodeID >= 84 && note.nodeID <= 87; }

// A note over all lanes lies on the second one.
inline void CoverAllLanes(NoteData& note, NoteDataType type) {
    note.type = type;
    note.laneIndex = 1;
    note.forceLanePos = true;
}

}  // namespace game::midi
