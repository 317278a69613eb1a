#pragma once
#include "engine/time/Task.h"

namespace game {

struct ShaderPrewarmer {
    // Readies the materials with that label (resources/addresses.json), so that their first picture is not late.
    static engine::Task<> PrewarmGroupShaderEntryAsync(std::string groupKey);
};

}  // namespace game
