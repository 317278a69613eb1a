#pragma once
#include "game/charts/generated/ChartwrightNotes.h"

namespace game::chartwright {

class ChartwrightGenerator;
class TPMSettings;

// The notes of a song worth playing: those of the voice, or of the melody where nobody sings, with notes of the other
// instruments in the silences between them.
Notes GetTPMNotes(const ChartwrightGenerator& generator, const TPMSettings& settings);

// Fills the silences of the main notes; what is filled in gets the priority, and the pitch if there is one.
void FillSilences(Notes& main, const Notes& second, float songLength, int priority, std::optional<int> pitch = {});

}  // namespace game::chartwright
