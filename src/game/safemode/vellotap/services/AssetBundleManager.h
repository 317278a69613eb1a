#pragma once
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/safemode/vellotap/kit/Singleton.h"

namespace game::vellotap {

// Assets from bundles: folders below AssetBundles/Android in the data folder.
class AssetBundleManager final : public Singleton<AssetBundleManager> {
public:
    std::string assetsFolder = "AssetBundles";

    std::string PreparePath() const;
    static bool Load(const std::string& assetPath, const std::string& assetName = {});  // opens the bundle
    template <class T>
    static engine::Ref<T> LoadAsset(const std::string& assetPath, const std::string& assetName) {
        return Load(assetPath) ? engine::TheAssets().Load<T>(assetName) : nullptr;
    }
    template <class T>
    static engine::Ref<T> CreatePrefab(const std::string& assetPath, const std::string& assetName,
                                       engine::Ref<engine::Entity> parent) {
        const auto source = LoadAsset<engine::Template>(assetPath, assetName);
        return source ? engine::Copy(*source, parent.Get()).template Get<T>() : nullptr;
    }
    static void Release(const std::string& assetPath, const std::string& /*assetName*/) { ReleaseKey(assetPath); }
    static void ReleaseKey(const std::string& key);  // closes the bundle; assets that were loaded from it stay
    static void ReleaseAll();
    DESCRIBED(AssetBundleManager, assetsFolder)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
