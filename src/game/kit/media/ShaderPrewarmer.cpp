#include "game/kit/media/ShaderPrewarmer.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/Assets.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

engine::PerRun<std::map<std::string, bool>> isWarm;  // false: on its way

}  // namespace

engine::Task<> ShaderPrewarmer::PrewarmGroupShaderEntryAsync(std::string groupKey) {
    for (const std::string& path : engine::TheAssets().Labelled(groupKey)) co_await PrewarmShaderEntryKeyAsync(path);
}

engine::Task<> ShaderPrewarmer::PrewarmShaderEntryKeyAsync(std::string entryKey) {
    if (!isWarm->try_emplace(entryKey, false).second) co_return;
    const auto material = co_await engine::TheAssets().LoadLater<engine::Material>(entryKey);
    if (!material) {
        isWarm->erase(entryKey);
        co_return;
    }
    engine::TheGpu().Rehearse(*material);
    (*isWarm)[entryKey] = true;
    LogV2::Log("[ShaderPrewarmer] Completed prewarming: " + entryKey);
}

bool ShaderPrewarmer::IsShaderPrewarmed(const std::string& key) { return isWarm->contains(key) && isWarm->at(key); }

}  // namespace game
