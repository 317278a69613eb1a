#include "game/safemode/vellotap/services/AssetBundleManager.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"

namespace game::vellotap {
namespace {
engine::PerRun<std::set<std::string>> allAssets;  // open bundles
engine::PerRun<std::string> _assetsPath;
}  // namespace

void AssetBundleManager::OnCreated() {
    Singleton::OnCreated();
    allAssets->clear();
    *_assetsPath = PreparePath();
    std::filesystem::create_directories(*_assetsPath);
}
std::string AssetBundleManager::PreparePath() const {
    return engine::TheDataFolder().PathOf(assetsFolder) + "/Android";
}

bool AssetBundleManager::Load(const std::string& assetPath, const std::string& /*assetName*/) {
    if (allAssets->contains(assetPath)) return true;
    const std::string folder = engine::PathInside(*_assetsPath, assetPath);
    if (_assetsPath->empty() || !std::filesystem::is_directory(folder)) {
        engine::Log("Load failed: " + assetPath);
        return false;
    }
    engine::TheAssets().AddFolder(folder);
    allAssets->insert(assetPath);
    engine::Log("Load done: " + assetPath);
    return true;
}
void AssetBundleManager::ReleaseKey(const std::string& key) { allAssets->erase(key); }
void AssetBundleManager::ReleaseAll() { allAssets->clear(); }

}  // namespace game::vellotap
