/*
 * Fetches the bundle of a remote scene and turns it into a scene file that the engine can load.
 * LoadRemoteScene waits for the bundle behind a popup, and Unpack writes the scene into the data
 * folder and adds that folder to the assets. Bundles are remembered by name, so a later call
 * returns at once until UnloadRemoteScene forgets them.
 */
#include "game/app/loading/RemoteScenes.h"

#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/scene/Assets.h"
#include "game/app/loading/SceneLoadingScreen.h"
#include "game/assets/Resources2.h"
#include "game/assets/bundles/AssetBundle.h"
#include "game/assets/bundles/R2_AssetBundleManifest.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/widgets/Toast.h"

namespace game {
namespace {

constexpr const char* kFolder = "RemoteScenes";

// The engine loads scenes from folders of resources, so the bundle's becomes a file in one more of those.
bool Unpack(const AssetBundle& bundle, const std::string& sceneName) {
    const std::string* scene = bundle.FileOf(sceneName);
    // The bundle arrived but does not hold the scene; the player is then told the same as after a
    // failed download.
    if (!scene) return false;
    engine::TheDataFolder().Write(std::string(kFolder) + "/scenes/" + sceneName + ".json", *scene);
    // Flushed before the folder is added, so that the file is in place when the assets look there.
    engine::TheFileWriter().Flush();
    engine::TheAssets().AddFolder(engine::TheDataFolder().PathOf(kFolder));
    return true;
}

}  // namespace

// The first entry for a scene decides. An inactive one counts as absent, which makes the scene an
// ordinary one.
const RemoteSceneConfig::RemoteScene* RemoteSceneConfig::Find(Scenes scene) const {
    const auto found = std::ranges::find(SceneDict, scene, &RemoteScene::Scene);
    return found != SceneDict.end() && found->Active ? &*found : nullptr;
}

RemoteSceneManager::RemoteSceneManager()
    : _config(engine::TheAssets().Load<RemoteSceneConfig>("config/RemoteScenes")) {}

std::string RemoteSceneManager::GetBundleName(Scenes scene) const {
    // Only the scene's part is put in lower case; Unpack uses the name as it is.
    return _config->AssetBundlePrefix + "/" + engine::ToLower(engine::KeyToText(scene));
}

engine::Task<bool> RemoteSceneManager::LoadRemoteScene(Scenes scene, engine::Delegate<void(float)> onProgress) {
    if (!IsRemoteScene(scene) || _loadedBundles.contains(GetBundleName(scene))) co_return true;
    const std::string sceneName = engine::KeyToText(scene);
    co_await SV_Root::Instance().LoadPopup(PopupID::SceneLoadingScreen, sceneName, false);
    // Looked up after the popup has loaded, and may still be null, hence the checks below.
    const engine::Ref<SceneLoadingScreen> popup = engine::TheWorld().FindAny<SceneLoadingScreen>();

    const auto request = Resources2::Load_AssetBundle<AssetBundle>(GetBundleName(scene));
    request->Set_OnProgress(onProgress);
    if (popup) request->Set_OnProgress({popup.Get(), &SceneLoadingScreen::UpdateProgress});
    co_await request->Done();
    const bool isThere = request->dataT && Unpack(*request->dataT, sceneName);
    // Remembered only after unpacking, so a failed attempt is made again at the next call.
    if (isThere) _loadedBundles[GetBundleName(scene)] = request->dataT;
    else ShowToast(LocalizationData::Get("download.scene_failed"));
    if (popup) popup->OnClose();
    co_return isThere;
}

void RemoteSceneManager::UnloadRemoteScene(Scenes scene) {
    // The erase comes last, so a bundle that should stay is not forgotten, and one that is not
    // held is not unloaded. The unpacked scene file is left in place.
    if (!_config || !_config->ShouldUnloadOnDeactive(scene) || !_loadedBundles.erase(GetBundleName(scene))) return;
    R2_AssetBundleManifest::Get("", "", false)->Unload(GetBundleName(scene));
}

}  // namespace game
