/*
 * Loads the materials under a label one after another and has the GPU rehearse each.
 */
#include "game/kit/utilities/ShaderPrewarmer.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/Assets.h"

namespace game {

// The key is taken by value, because the caller's string may be gone when the coroutine resumes.
engine::Task<> ShaderPrewarmer::PrewarmGroupShaderEntryAsync(std::string groupKey) {
    for (const std::string& path : engine::TheAssets().Labelled(groupKey)) {
        const auto material = co_await engine::TheAssets().LoadLater<engine::Material>(path);
        // A material that comes back empty is passed over, and the rest still follow.
        if (material) engine::TheGpu().Rehearse(*material);
    }
}

}  // namespace game
