#include "game/assets/moodchange/DynamicMoodchangeLoader.h"

#include <fmt/format.h>

#include "engine/scene/Assets.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/kit/logging/LogV2.h"

namespace game {

engine::Task<> DynamicMoodchangeLoader::LoadAsync(engine::CancelToken) {
    co_await engine::NextFrame();
    co_await model.LoadCatalogIfNeeded();
    auto& manager = DynamicMoodchangeDataManager::Instance();
    const std::string fallback = manager.kFallback;
    const bool hasFallback = co_await manager.Load(fallback, fallback);
    if (!hasFallback) throw std::runtime_error("there is no " + fallback);

    int count = 0;
    for (const std::string& path : engine::TheAssets().Labelled(model.kLabel)) {
        const bool isThere = co_await manager.Load(path.substr(path.rfind('/') + 1), path);
        if (isThere) ++count;
    }
    LogV2::Log(fmt::format("[DynamicMoodchangeLoader] Label info: {} assets loaded.", count));
    LogV2::Log(fmt::format("[DynamicMoodchangeLoader] Loaded {} DynamicMoodchangeSoundSO assets.",
                           manager.DynamicMoodchangeSoundSOs.size()));
    isReadyToComplete = true;
}

void DynamicMoodchangeLoader::OnError(const std::exception& error) {
    LogV2::LogError(std::string("[DynamicMoodchangeLoader] Load failed with exception: ") + error.what());
}

}  // namespace game
