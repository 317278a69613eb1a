#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "platform/addressables/Addressables.h"

namespace game {

std::string DynamicMoodchangeDataManager::NameForThisPlay() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    return song && Singleton::FeatureConfig().DynamicMoodchangeSound.IsEnabled() ? song->moodchangeSound : "";
}

engine::Task<> DynamicMoodchangeDataManager::PreloadSoundAsync(std::string soundName, bool allowFallback) {
    if (soundName.empty()) soundName = kFallback;
    if (DynamicMoodchangeSoundSOs.contains(soundName)) co_return;
    engine::Task<>& load = loadingSounds[soundName];
    if (!load || load.Done()) load = Load(soundName);
    co_await load;
    const bool isMissing = !DynamicMoodchangeSoundSOs.contains(soundName);
    if (isMissing && allowFallback && soundName != kFallback) co_await PreloadSoundAsync(kFallback, false);
}

engine::Task<> DynamicMoodchangeDataManager::Load(std::string soundName) {
    if (soundName != kFallback && !co_await model.LoadCatalogIfNeeded()) co_return;
    const auto handle = platform::TheAddressables().LoadAssetAsync<DynamicMoodchangeSoundSO>(soundName);
    co_await handle.Completion();
    const auto set = handle.Result<DynamicMoodchangeSoundSO>();
    if (set && DynamicMoodchangeSoundSOs.try_emplace(soundName, set).second) handles_.push_back(handle);
    else handle.Release();
}

DynamicMoodchangeSoundSO* DynamicMoodchangeDataManager::GetDataByName(const std::string& name) const {
    auto found = DynamicMoodchangeSoundSOs.find(name);
    if (found == DynamicMoodchangeSoundSOs.end()) found = DynamicMoodchangeSoundSOs.find(kFallback);
    return found == DynamicMoodchangeSoundSOs.end() ? nullptr : found->second.Get();
}

void DynamicMoodchangeDataManager::ReleaseAllLoadedSounds() {
    for (const platform::LoadHandle& handle : std::exchange(handles_, {})) handle.Release();
    DynamicMoodchangeSoundSOs.clear();
}

}  // namespace game
