#pragma once
#include "engine/draw/Pixels.h"

namespace engine {

class Texture;

constexpr int kSketchSide = 32;

// Pixels taken evenly from a picture, 32 each way: enough for a question about its colours, and at hand also when the
// GPU has the picture. To read all of it then means decoding the file again.
Pixels SketchOf(const Texture& texture);

}  // namespace engine
