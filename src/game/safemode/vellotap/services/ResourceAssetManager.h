#pragma once
#include "engine/scene/Template.h"

namespace game::vellotap {

// Assets that came with the game, by folder and name below "Data". A folder that begins with "$" is meant as it stands.
class ResourceAssetManager {
public:
    static constexpr const char* ASSET_PATH = "Data";
    static std::string GetKey(const std::string& assetPath, const std::string& assetName);

    template <class T>
    static engine::Ref<T> Load(const std::string& assetPath, const std::string& assetName, bool isBackup) {
        return dynamic_cast<T*>(Load(engine::NameOf<T>(), assetPath, assetName, isBackup));
    }
    template <class T>
    static engine::Ref<T> Create(const std::string& assetPath, const std::string& assetName) {
        return Load<T>(assetPath, assetName, false);
    }
    template <class T>
    static engine::Ref<T> CreatePrefab(const std::string& assetPath, const std::string& assetName,
                                       engine::Ref<engine::Entity> parent) {
        const auto source = Load<engine::Template>(assetPath, assetName, false);
        return source ? engine::Copy(*source, parent.Get()).template Get<T>() : nullptr;
    }

    static void Release(const std::string& assetPath, const std::string& assetName) {
        ReleaseKey(GetKey(assetPath, assetName));
    }
    static void ReleaseKey(const std::string& key);
    static void ReleasePrefab(const std::string& name);
    static void ReleaseAll();

private:
    static engine::Object* Load(std::string_view type, const std::string& assetPath, const std::string& assetName,
                                bool isBackup);
};

}  // namespace game::vellotap
