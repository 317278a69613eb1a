#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Texture;

// What a texture was decoded from, when it was not loaded from the resources. With it the pixels, ten times as large,
// need not stay in memory once the GPU has them.
void KeepFile(const Texture& texture, std::shared_ptr<const std::string> file);

}  // namespace engine
