#include "game/kit/utilities/ShaderPrewarmer.h"

#include "engine/draw/material/Material.h"
#include "engine/scene/Assets.h"

namespace game {

engine::Task<> ShaderPrewarmer::PrewarmGroupShaderEntryAsync(std::string groupKey) {
    for (const std::string& path : engine::TheAssets().Labelled(groupKey)) {
        co_await engine::TheAssets().LoadLater<engine::Material>(path);
    }
}

}  // namespace game
