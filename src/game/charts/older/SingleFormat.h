#pragma once
#include <cstdint>

#include "game/charts/MidiNoteParserResult.h"

namespace engine {
class MidiFile;
}  // namespace engine

namespace game {
class ISongData;
}

namespace game::midi {

// Reads the oldest charts, which have no named tracks: note numbers alone say what a note is, and lanes are drawn.
void ParseDataOld(const ISongData& song, engine::MidiFile& file, unsigned beatsPerMinute,
                  const ChartCallbacks& callbacks);

// The lane that is played together with this one.
int GetIndexOfCouple(int lane);

}  // namespace game::midi
