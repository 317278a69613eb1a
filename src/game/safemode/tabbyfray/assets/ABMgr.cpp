#include "game/safemode/tabbyfray/assets/ABMgr.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "game/assets/bundles/AssetBundle.h"

namespace game::tabbyfray {
namespace {

constexpr const char* kManifestName = "AssetBundleManifest";

engine::Object* ObjectIn(const R2_Data& data) {
    return std::visit(
        [](const auto& held) -> engine::Object* {
            if constexpr (requires { held.Get()->Slot(); }) return held.Get();
            else return nullptr;
        },
        data);
}

}  // namespace

// ---------------------------------------------------------------- addresses
std::string ABMgr::GetCapitalizedABName(const std::string& abName) {
    static const std::map<std::string, std::string> kNames{{"genjson", "GenJson"},
                                                           {"sound", "Sound"},
                                                           {"so", "SO"},
                                                           {"ui", "UI"},
                                                           {"prefabs", "Prefabs"},
                                                           {"enemy", "Enemy"},
                                                           {"music", "Music"},
                                                           {"interactions", "Interactions"},
                                                           {"object", "Object"},
                                                           {"images", "Images"},
                                                           {"material", "Material"}};
    if (abName.empty()) return {};
    const auto known = kNames.find(engine::ToLower(abName));
    return known != kNames.end() ? known->second : engine::ToUpper(abName.substr(0, 1)) + abName.substr(1);
}
std::string ABMgr::AddressOf(const std::string& abName, const std::string& resName) {
    return std::string(MainName) + "/" + GetCapitalizedABName(abName) + "/" + resName;
}

// ---------------------------------------------------------------- bundles
std::shared_ptr<AssetBundle> ABMgr::Open(const std::string& bundleName) {
    const auto archive = engine::TheResources().Read(GetBundleUrl(bundleName));
    return archive ? AssetBundle::Open(*archive) : nullptr;
}

void ABMgr::LoadMainAB() {
    if (mainAB) return;
    engine::Log("[Non-WebGL] Loading main AB from Path: " + GetBundleUrl(MainName));
    mainAB = Open(MainName);
    if (!mainAB) return engine::LogError("[Non-WebGL] Failed to load main AssetBundle from path.");
    std::map<std::string, std::vector<std::string>> listed;
    const std::string* text = mainAB->FileOf(kManifestName);
    if (!text || !engine::ReadJson(listed, *text).empty()) return;
    manifest = std::move(listed);
    engine::Log("[Non-WebGL] Main AB and Manifest loaded successfully.");
}

void ABMgr::LoadDependencies(const std::string& abName) {
    LoadMainAB();
    if (!manifest) return engine::LogError("AssetBundleManifest is null. Cannot load dependencies.");
    for (const std::string& name : (*manifest)[abName]) {
        if (abDic.contains(name)) continue;
        if (const auto bundle = Open(name)) abDic[name] = bundle;
        else engine::LogError("[Non-WebGL] Failed to load dependency AssetBundle '" + name + "' from path.");
    }
}
bool ABMgr::OpenWithDependencies(const std::string& abName) {
    LoadDependencies(abName);
    if (!manifest) return false;
    const std::vector<std::string>& needed = (*manifest)[abName];
    if (!std::ranges::all_of(needed, [&](const std::string& name) { return abDic.contains(name); })) return false;
    if (abDic.contains(abName)) return true;
    if (const auto bundle = Open(abName)) return abDic[abName] = bundle, true;
    engine::LogError("[Non-WebGL] Failed to load target AssetBundle '" + abName + "' from path.");
    return false;
}

void ABMgr::LoadResAsync(const std::string& abName, const std::string& resName, R2_Type type, CallBack callBack) {
    if (OpenWithDependencies(abName)) Start(Make(abDic[abName], resName, type, std::move(callBack)));
}
engine::Routine ABMgr::Make(std::shared_ptr<AssetBundle> bundle, std::string resName, R2_Type type, CallBack callBack) {
    const R2_Outcome outcome = co_await bundle->LoadAsset(resName, type);
    if (callBack) callBack(ObjectIn(outcome.data));
}

void ABMgr::UnloadAssetBundle(const std::string& abName) {
    if (abDic.erase(abName) > 0) return;
    engine::LogWarning("AssetBundle '" + abName + "' not found in dictionary for unloading.");
}
void ABMgr::UnloadAllAssetBundles() {
    abDic.clear();
    engine::Log("All tracked AssetBundles unloaded.");
}
void ABMgr::UnLoadAB(const std::string& name, const engine::Delegate<void(bool)>& callBackResult) {
    if (abDic.erase(name) > 0 && callBackResult) callBackResult(true);
}
void ABMgr::ClearAB() {
    EndRoutines();
    abDic.clear();
    mainAB.reset();
}

}  // namespace game::tabbyfray
