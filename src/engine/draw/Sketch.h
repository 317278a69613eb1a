#pragma once
#include "engine/draw/Pixels.h"

namespace engine {

class Texture;

constexpr int kSketchSide = 32;
constexpr int kWorthSketching = 256 * 256;  // pixels; smaller ones are quickly decoded again

// Pixels taken evenly from a picture, 32 each way: enough for a question about its colours, and at hand also when the
// GPU has the picture. To read all of it then means decoding the file again. The resource build makes those of the
// backdrops (build/resources/sketches): a play asks all of them for their colours before it shows one.
Pixels SketchOf(const Texture& texture);

}  // namespace engine
