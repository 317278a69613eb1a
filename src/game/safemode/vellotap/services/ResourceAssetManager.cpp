#include "game/safemode/vellotap/services/ResourceAssetManager.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "game/safemode/vellotap/popups/AssetBase.h"

namespace game::vellotap {
namespace {
engine::PerRun<std::map<std::string, std::shared_ptr<engine::Object>>> keptAssets;
}

std::string ResourceAssetManager::GetKey(const std::string& assetPath, const std::string& assetName) {
    if (assetPath.starts_with('$')) return assetPath.substr(1) + "/" + assetName;
    return std::string(ASSET_PATH) + "/" + assetPath + "/" + assetName;
}

engine::Object* ResourceAssetManager::Load(std::string_view type, const std::string& assetPath,
                                           const std::string& assetName, bool isBackup) {
    const std::string key = GetKey(assetPath, assetName);
    if (const auto kept = keptAssets->find(key); kept != keptAssets->end()) return kept->second.get();
    const auto asset = engine::TheResources().Find(key) ? engine::TheAssets().Keep(type, key) : nullptr;
    if (asset && isBackup) (*keptAssets)[key] = asset;
    if (type == engine::NameOf<engine::Template>()) {
        const auto* source = dynamic_cast<engine::Template*>(asset.get());
        if (auto* base = source ? source->Root().Get<AssetBase>() : nullptr) {
            base->assetPath = assetPath;
            base->assetName = assetName;
        } else {
            engine::LogWarning("Asset isn't contain asset base");
        }
    }
    return asset.get();
}

void ResourceAssetManager::ReleaseKey(const std::string& key) { keptAssets->erase(key); }
void ResourceAssetManager::ReleasePrefab(const std::string& name) {
    std::erase_if(*keptAssets, [&](const auto& one) { return one.first.find("/" + name) != std::string::npos; });
}
void ResourceAssetManager::ReleaseAll() { keptAssets->clear(); }

}  // namespace game::vellotap
