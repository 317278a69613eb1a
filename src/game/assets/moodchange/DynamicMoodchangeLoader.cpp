#include "game/assets/moodchange/DynamicMoodchangeLoader.h"

#include <fmt/format.h>

#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/kit/logging/LogV2.h"

namespace game {

engine::Task<> DynamicMoodchangeLoader::LoadAsync(engine::CancelToken) {
    co_await engine::NextFrame();
    co_await model.LoadCatalogIfNeeded();
    auto& manager = DynamicMoodchangeDataManager::Instance();
    co_await manager.PreloadSoundAsync(manager.kFallback, false);
    if (!manager.GetDataByName(manager.kFallback)) throw std::runtime_error("Loaded null asset");

    using Set = DynamicMoodchangeSoundSO;
    co_await AddressableAssetsDatabase::LoadAssetsByLabel<Set>(AddressablesLabel::MoodchangeSound);
    const auto& sets =
        AddressableAssetsDatabase::GetLabelOperationInfo<Set>(AddressablesLabel::MoodchangeSound)->AssetList;
    for (const auto& [name, set] : sets) manager.DynamicMoodchangeSoundSOs.try_emplace(name, set);
    LogV2::Log(fmt::format("[DynamicMoodchangeLoader] Label info: {} assets loaded.", sets.size()));
    LogV2::Log(fmt::format("[DynamicMoodchangeLoader] Loaded {} DynamicMoodchangeSoundSO assets.",
                           manager.DynamicMoodchangeSoundSOs.size()));
    isReadyToComplete = true;
}

void DynamicMoodchangeLoader::OnError(const std::exception& error) {
    LogV2::LogError(std::string("[DynamicMoodchangeLoader] Load failed with exception: ") + error.what());
}

}  // namespace game
