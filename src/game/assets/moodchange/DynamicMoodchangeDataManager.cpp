#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"

#include "engine/scene/Assets.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

std::string DynamicMoodchangeDataManager::NameForThisPlay() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    return song && Singleton::FeatureConfig().DynamicMoodchangeSound.IsEnabled() ? song->moodchangeSound : "";
}

engine::Task<> DynamicMoodchangeDataManager::PreloadSoundAsync(std::string soundName, bool allowFallback) {
    if (soundName.empty()) soundName = kFallback;
    if (DynamicMoodchangeSoundSOs.contains(soundName) || !loadingSounds.insert(soundName).second) co_return;
    const bool isFallback = soundName == kFallback;
    bool isThere = false;
    try {
        const bool isKnown = isFallback || co_await model.LoadCatalogIfNeeded();
        if (isKnown) isThere = co_await Load(soundName, soundName);
    } catch (const std::exception&) {}  // a play does without
    loadingSounds.erase(soundName);
    if (!isThere && allowFallback && !isFallback) co_await PreloadSoundAsync(kFallback, false);
}

engine::Task<bool> DynamicMoodchangeDataManager::Load(std::string name, std::string address) {
    engine::Assets& assets = engine::TheAssets();
    if (!DynamicMoodchangeSoundSOs.contains(name) && !assets.File(address, ".json").empty()) {
        const engine::Ref<engine::Asset> asset = co_await assets.LoadLater<engine::Asset>(address);
        auto* set = dynamic_cast<DynamicMoodchangeSoundSO*>(asset.Get());
        const bool isKept = set && DynamicMoodchangeSoundSOs.try_emplace(name, set).second;
        if (asset && !isKept) assets.Release(*asset);
    }
    co_return DynamicMoodchangeSoundSOs.contains(name);
}

DynamicMoodchangeSoundSO* DynamicMoodchangeDataManager::GetDataByName(const std::string& name) const {
    auto found = DynamicMoodchangeSoundSOs.find(name);
    if (found == DynamicMoodchangeSoundSOs.end()) found = DynamicMoodchangeSoundSOs.find(kFallback);
    return found == DynamicMoodchangeSoundSOs.end() ? nullptr : found->second.Get();
}

void DynamicMoodchangeDataManager::ReleaseAllLoadedSounds() {
    for (const auto& [name, set] : DynamicMoodchangeSoundSOs) {
        if (set) engine::TheAssets().Release(*set);
    }
    DynamicMoodchangeSoundSOs.clear();
}

}  // namespace game
