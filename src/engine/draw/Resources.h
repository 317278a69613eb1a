#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Sprite;
class Texture;

// Built-in pictures by their path without extension: "pictures/icons/play". The same path gives the same object; null,
// and one line in the log, when there is none.
Texture* LoadTexture(const std::string& path);
Sprite* LoadSprite(const std::string& path);

std::string ResourceFile(const std::string& path);  // where it is on disk, empty when nowhere

}  // namespace engine
