/*
 * Loads the materials of configured entries and rehearses them on the GPU, a few per frame. The
 * calls by group and by entry key both end in PrewarmShaderAsync, where isWarm_ lets one run per
 * key through. A finished entry is also marked in the preferences, but that mark is just reported
 * and logged: it does not make a later run of the game skip the work.
 */
#include "game/kit/media/ShaderPrewarmer.h"

#include <fmt/format.h>

#include "engine/draw/Gpu.h"
#include "engine/draw/material/Material.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "game/kit/scopes/Installer.h"

namespace game {
namespace {

std::string DoneKey(const std::string& key) { return "SHADER_PREWARM_DONE_" + key; }

}  // namespace

std::vector<ShaderPrewarmEntry> ShaderPrewarmConfig::GetShaderGroupEntries(const std::string& key) const {
    const auto group = groups.find(key);
    if (group != groups.end()) return group->second;
    if (EnableLog) engine::LogWarning("No shader prewarm entries found for key: " + key);
    return {};
}

const ShaderPrewarmEntry* ShaderPrewarmConfig::GetShaderPrewarmEntry(std::string_view key) const {
    // Groups are searched in the order of their names, so a key found in two groups gives the
    // entry of the first. The pointer leads into the config and holds while `groups` is unchanged.
    for (const auto& [name, entries] : groups) {
        const auto found = std::ranges::find(entries, key, &ShaderPrewarmEntry::key);
        if (found != entries.end()) return &*found;
    }
    if (EnableLog) engine::LogWarning(fmt::format("No shader prewarm entry found for key: {}", key));
    return nullptr;
}

engine::Task<> ShaderPrewarmer::PrewarmGroupShaderEntryAsync(std::string groupKey) {
    // The loop keeps the returned copy alive across its suspensions. An unknown group gives an
    // empty list, and nothing is warmed.
    for (const ShaderPrewarmEntry& entry : config_.GetShaderGroupEntries(groupKey)) co_await PrewarmShaderAsync(entry);
}

engine::Task<> ShaderPrewarmer::PrewarmShaderEntryKeyAsync(std::string entryKey) {
    const ShaderPrewarmEntry* entry = config_.GetShaderPrewarmEntry(entryKey);
    if (entry) co_await PrewarmShaderAsync(*entry);
    else engine::LogWarning("[ShaderPrewarmer] ShaderPrewarmEntry is null.");
}

engine::Task<> ShaderPrewarmer::PrewarmShaderAsync(ShaderPrewarmEntry entry) {
    // The key goes in as false before the first suspension, so an overlapping call for it returns
    // at once, without waiting for the first to finish.
    if (const auto [known, isNew] = isWarm_.try_emplace(entry.key, false); !isNew) {
        Log(fmt::format("Skip [{}] — prewarming:{} warmedUp:{} cached:{}", entry.key, !known->second, known->second,
                        IsShaderPrewarmCached(entry.key)));
        co_return;
    }
    Log(fmt::format("Start prewarming: {} ({} variants)", entry.key, entry.collection.size()));
    try {
        for (std::size_t i = 0; i < entry.collection.size(); ++i) {
            const auto material = co_await engine::TheAssets().LoadLater<engine::Material>(entry.collection[i]);
            if (material) engine::TheGpu().Rehearse(*material);
            // With a chunk of 4 and 10 materials, the frame ends after the 4th and the 8th. A
            // material that failed to load still counts, and the lower bound of 1 prevents a
            // division by zero.
            if ((i + 1) % static_cast<std::size_t>(std::max(1, entry.prewarmChunk)) == 0) co_await engine::NextFrame();
        }
    } catch (...) {
        isWarm_.erase(entry.key);  // a later play may try this entry again
        throw;
    }
    isWarm_[entry.key] = true;
    engine::ThePreferences().SetInt(DoneKey(entry.key), 1);
    engine::ThePreferences().Save();
    Log("Completed prewarming: " + entry.key);
}

bool ShaderPrewarmer::IsShaderPrewarmed(const std::string& key) const {
    if (!config_.GetShaderPrewarmEntry(key)) {
        engine::LogWarning("[ShaderPrewarmer] No shader prewarm entry found for key: " + key);
        return false;
    }
    const auto known = isWarm_.find(key);
    // An entry that is still on its way counts as not warmed.
    return known != isWarm_.end() && known->second;
}

bool ShaderPrewarmer::IsShaderPrewarmCached(const std::string& key) {
    return engine::ThePreferences().Int(DoneKey(key)) == 1;
}

void ShaderPrewarmer::Log(const std::string& message) const {
    if (config_.EnableLog) engine::Log("[ShaderPrewarmer] " + message);
}

class ShaderPrewarmInstaller : public ScriptableObjectInstaller {
public:
    engine::Ref<ShaderPrewarmConfig> _shaderPrewarmConfig;
    void Install(ContainerBuilder& builder) override {
        builder.Register<ShaderPrewarmer>(Lifetime::Singleton);
        // The config must be set, and must outlive the prewarmer, which keeps a reference to it.
        builder.RegisterInstance(*_shaderPrewarmConfig);
        ScriptableObjectInstaller::Install(builder);
    }
    DESCRIBED(ShaderPrewarmInstaller, _shaderPrewarmConfig)
};

}  // namespace game
