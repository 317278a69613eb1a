#pragma once

#include <string>
#include <vector>

#include "songsmith/Audio.h"
#include "songsmith/Orchestra.h"
#include "songsmith/Score.h"

namespace songsmith {

// Some sections of a song at an even tempo, as long as their bars to the sample: its end runs on into its beginning,
// with all that still rings.
Audio recordLoop(Score score, float tempo, const std::vector<std::string>& sections, Orchestra& orchestra);

}  // namespace songsmith
