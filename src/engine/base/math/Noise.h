#pragma once

namespace engine {

// Perlin noise: smooth chance over a plane, from 0 to 1, the same at every call. At whole coordinates it is 0.5.
float Noise(float x, float y);

}  // namespace engine
