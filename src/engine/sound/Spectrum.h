#pragma once
#include "engine/base/Prelude.h"

namespace engine {

enum class SpectrumWindow : std::uint8_t { Rectangular, BlackmanHarris };

// How strong each frequency is in what was just heard: the first bin is 0 Hz, the one after the last half the rate.
// A sine at full scale reads about 1. `samples` are twice as many as the bins, both powers of two.
void ReadSpectrum(std::span<const float> samples, SpectrumWindow window, std::span<float> bins);

}  // namespace engine
