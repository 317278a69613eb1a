#include "game/safemode/vellotap/services/AddressableManager.h"

#include "engine/base/PerRun.h"

namespace game::vellotap {
namespace {
engine::PerRun<std::map<std::string, platform::LoadHandle>> backupAssets;
}

std::string AddressableManager::GetKey(const std::string& assetPath, const std::string& assetName) {
    if (assetPath.starts_with('$')) return assetPath.substr(1) + "/" + assetName;
    return std::string(ASSET_PATH) + "/" + assetPath + "/" + assetName;
}

const platform::LoadHandle* AddressableManager::Kept(const std::string& key) {
    const auto found = backupAssets->find(key);
    return found == backupAssets->end() ? nullptr : &found->second;
}
void AddressableManager::Keep(const std::string& key, const platform::LoadHandle& load) {
    if (!backupAssets->try_emplace(key, load).second) load.Release();
}

void AddressableManager::ReleaseKey(const std::string& key) {
    if (const auto kept = backupAssets->extract(key)) kept.mapped().Release();
}
void AddressableManager::ReleasePrefab(const std::string& name) {
    for (const auto& [key, load] : std::map(*backupAssets)) {
        if (key.find("/" + name + ".prefab") != std::string::npos) ReleaseKey(key);
    }
}
void AddressableManager::Dispose() {
    for (const auto& [key, load] : std::exchange(*backupAssets, {})) load.Release();
}

}  // namespace game::vellotap
