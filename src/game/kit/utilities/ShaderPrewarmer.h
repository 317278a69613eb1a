#pragma once
#include "engine/time/Task.h"

namespace game {

struct ShaderPrewarmer {
    // Loads the materials with that label, so that the first picture with one of them is not late.
    static engine::Task<> PrewarmGroupShaderEntryAsync(std::string groupKey);
};

}  // namespace game
