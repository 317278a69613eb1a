#pragma once
#include "engine/scene/Template.h"
#include "platform/addressables/Addressables.h"

namespace game::vellotap {

// Assets of the catalogues by folder and name. "UI" and "Button" are Assets/Data/UI/Button; a folder that begins with
// "$" is meant as it stands.
class AddressableManager {
public:
    static constexpr const char* ASSET_PATH = "Assets/Data";
    static std::string GetKey(const std::string& assetPath, const std::string& assetName);

    // With `isBackup` the asset stays until it is released; without, for as long as somebody uses it.
    template <class T>
    static engine::Task<engine::Ref<T>> Load(std::string assetPath, std::string assetName, bool isBackup) {
        const std::string key = GetKey(assetPath, assetName);
        engine::Log("Loading Addressable Asset: " + key);
        if (const platform::LoadHandle* kept = Kept(key)) co_return kept->Result<T>();
        const platform::LoadHandle load = platform::TheAddressables().LoadAssetAsync<T>(key);
        co_await load.Completion();
        if (isBackup) Keep(key, load);
        co_return load.Result<T>();
    }
    template <class T>
    static engine::Task<engine::Ref<T>> Create(std::string assetPath, std::string assetName, bool isBackup) {
        if (const platform::LoadHandle* kept = Kept(GetKey(assetPath, assetName))) co_return kept->Result<T>();
        co_return co_await Load<T>(assetPath, assetName, isBackup);
    }
    template <class T>
    static engine::Task<engine::Ref<T>> CreatePrefab(std::string assetPath, std::string assetName,
                                                     engine::Ref<engine::Entity> parent, bool isBackup) {
        const auto source = co_await Load<engine::Template>(assetPath, assetName, isBackup);
        co_return source ? engine::Copy(*source, parent.Get()).template Get<T>() : nullptr;
    }

    static void Release(const std::string& assetPath, const std::string& assetName) {
        ReleaseKey(GetKey(assetPath, assetName));
    }
    static void ReleaseKey(const std::string& key);
    static void ReleasePrefab(const std::string& name);
    static void Dispose();  // releases all assets that were loaded as backup

private:
    static const platform::LoadHandle* Kept(const std::string& key);
    static void Keep(const std::string& key, const platform::LoadHandle& load);
};

}  // namespace game::vellotap
