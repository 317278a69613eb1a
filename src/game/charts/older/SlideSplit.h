#pragma once
#include "game/charts/midi/ChartReading.h"

namespace game::midi {

// Where slides are switched off, a slide's chain is played as separate notes on changing lanes. Notes that come too
// soon after the one before are marked as removed. Returns those that stay, the head first.
NoteList SplitSlide(const NotePtr& head, const NoteList& chain, float tickPerTile, NoteSet& removed);

}  // namespace game::midi
