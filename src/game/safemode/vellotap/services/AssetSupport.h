#pragma once
#include "game/safemode/vellotap/popups/AssetBase.h"
#include "game/safemode/vellotap/services/AddressableManager.h"
#include "game/safemode/vellotap/services/AssetBundleManager.h"
#include "game/safemode/vellotap/services/ResourceAssetManager.h"

namespace game::vellotap {

// One way to assets of all three kinds. Templates of the catalogues have the ending ".prefab" in their keys. Absent
// when there is none.
struct AssetSupport {
    template <class T>
    using Loading = engine::Task<engine::Ref<T>>;
    using Parent = engine::Ref<engine::Entity>;

    template <class T>
    static Loading<T> Load(std::string assetPath, std::string assetName, AssetType assetType, bool isBackup = false) {
        switch (assetType) {
            case AssetType::Addressable: return LoadAddressable<T>(assetPath, assetName, isBackup);
            case AssetType::AssetBundle: return LoadAssetBundle<T>(assetPath, assetName);
            case AssetType::Resource: return LoadResource<T>(assetPath, assetName);
        }
        return Done<T>(nullptr);
    }
    template <class T>
    static Loading<T> Create(std::string assetPath, std::string assetName, AssetType assetType, bool isBackup = false) {
        if (assetType == AssetType::Addressable) return CreateAddressable<T>(assetPath, assetName, isBackup);
        return Load<T>(assetPath, assetName, assetType);
    }
    template <class T>
    static Loading<T> CreatePrefab(std::string assetPath, std::string assetName, Parent parent, AssetType assetType,
                                   bool isBackup = false) {
        switch (assetType) {
            case AssetType::Addressable: return CreatePrefabAddressable<T>(assetPath, assetName, parent, isBackup);
            case AssetType::AssetBundle: return CreatePrefabAssetBundle<T>(assetPath, assetName, parent);
            case AssetType::Resource: return CreatePrefabResource<T>(assetPath, assetName, parent);
        }
        return Done<T>(nullptr);
    }

    template <class T>
    static Loading<T> LoadAddressable(std::string path, std::string name, bool isBackup) {
        return AddressableManager::Load<T>(path, name, isBackup);
    }
    template <class T>
    static Loading<T> CreateAddressable(std::string path, std::string name, bool isBackup) {
        return AddressableManager::Create<T>(path, name + ".prefab", isBackup);
    }
    template <class T>
    static Loading<T> CreatePrefabAddressable(std::string path, std::string name, Parent parent, bool isBackup) {
        return AddressableManager::CreatePrefab<T>(path, name + ".prefab", parent, isBackup);
    }
    template <class T>
    static Loading<T> LoadAssetBundle(std::string path, std::string name) {
        return Done<T>(AssetBundleManager::LoadAsset<T>(path, name));
    }
    template <class T>
    static Loading<T> CreateAssetBundle(std::string path, std::string name) {
        return LoadAssetBundle<T>(path, name);
    }
    template <class T>
    static Loading<T> CreatePrefabAssetBundle(std::string path, std::string name, Parent parent) {
        return Done<T>(AssetBundleManager::CreatePrefab<T>(path, name, parent));
    }
    template <class T>
    static Loading<T> LoadResource(std::string path, std::string name) {
        return Done<T>(ResourceAssetManager::Load<T>(path, name, false));
    }
    template <class T>
    static Loading<T> CreateResource(std::string path, std::string name) {
        return Done<T>(ResourceAssetManager::Create<T>(path, name));
    }
    template <class T>
    static Loading<T> CreatePrefabResource(std::string path, std::string name, Parent parent) {
        return Done<T>(ResourceAssetManager::CreatePrefab<T>(path, name, parent));
    }

    static void Release(const std::string& assetPath, const std::string& assetName, AssetType assetType) {
        if (assetType == AssetType::Resource) ResourceAssetManager::Release(assetPath, assetName);
    }

private:
    template <class T>
    static Loading<T> Done(engine::Ref<T> asset) {
        co_return asset;
    }
};

}  // namespace game::vellotap
