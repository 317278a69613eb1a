#pragma once
#include "game/charts/NoteData.h"

namespace game::chartwright {

// Lays notes whose lanes are still pitches on the four lanes, so that they follow the melody up and down.
void FollowContour(const NoteList& notes);

}  // namespace game::chartwright
