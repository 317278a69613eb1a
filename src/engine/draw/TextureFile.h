#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Texture;
struct Levels;
struct LevelPlan;

// What a texture was decoded from, when it was not loaded from the resources. With it the pixels, ten times as large,
// need not stay in memory once the GPU has them.
void KeepFile(const Texture& texture, std::shared_ptr<const std::string> file);

// As a worker made them beside its pixels, until the GPU has them. Null when there are none, or others.
const Levels* ReadyLevels(const Texture& texture, const LevelPlan& plan);

}  // namespace engine
