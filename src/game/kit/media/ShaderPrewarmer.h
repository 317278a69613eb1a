#pragma once
#include "engine/time/Task.h"

namespace game {

// Draws with materials where nobody sees it, so that their first picture is not late. A group is a label of
// resources/addresses.json, its entries are the materials' paths; each is warmed once in a run, one a frame.
struct ShaderPrewarmer {
    static engine::Task<> PrewarmGroupShaderEntryAsync(std::string groupKey);
    static engine::Task<> PrewarmShaderEntryKeyAsync(std::string entryKey);  // skips one that is warm or on its way
    static bool IsShaderPrewarmed(const std::string& key);
};

}  // namespace game
