#pragma once
#include "engine/draw/Sprite.h"

namespace engine {

// What the sprites.json beside a picture says of it, without loading the picture.
SpriteFacts SpriteFactsOf(const std::string& path);

}  // namespace engine
