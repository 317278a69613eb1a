#pragma once
#include "engine/scene/Asset.h"
#include "engine/time/Task.h"

namespace game {

// Materials that are warmed together.
struct ShaderPrewarmEntry {
    std::string key;
    int prewarmChunk = 1;                 // materials a frame
    std::vector<std::string> collection;  // their paths
    DESCRIBED(ShaderPrewarmEntry, key, prewarmChunk, collection)
};

// The entries of each group, as config/ShaderPrewarm lists them.
class ShaderPrewarmConfig : public engine::Asset {
public:
    bool EnableLog = false;
    std::map<std::string, std::vector<ShaderPrewarmEntry>> groups;

    std::vector<ShaderPrewarmEntry> GetShaderGroupEntries(const std::string& key) const;
    const ShaderPrewarmEntry* GetShaderPrewarmEntry(std::string_view key) const;  // null when there is none
    DESCRIBED(ShaderPrewarmConfig, EnableLog, groups)
};

// Draws with materials where nobody sees it, so that their first picture is not late. Each entry is warmed once in a
// run: what a driver compiled does not outlive it.
class ShaderPrewarmer {
public:
    explicit ShaderPrewarmer(const ShaderPrewarmConfig& config) : config_(config) {}

    engine::Task<> PrewarmGroupShaderEntryAsync(std::string groupKey);  // one entry after the other
    engine::Task<> PrewarmShaderEntryKeyAsync(std::string entryKey);
    engine::Task<> PrewarmShaderAsync(ShaderPrewarmEntry entry);  // skips one that is warm or on its way

    bool IsShaderPrewarmed(const std::string& key) const;
    static bool IsShaderPrewarmCached(const std::string& key);  // this device has done it, perhaps in an earlier run

private:
    void Log(const std::string& message) const;

    const ShaderPrewarmConfig& config_;
    std::map<std::string, bool> isWarm_;  // false: on its way
};

}  // namespace game
