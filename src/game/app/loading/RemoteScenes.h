#pragma once
// Scenes that do not come with the game, but in a bundle that is fetched when the player first goes there.
#include "engine/scene/Asset.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

class AssetBundle;

// The catalogue of remote scenes: config/RemoteScenes.
class RemoteSceneConfig : public engine::Asset {
public:
    struct RemoteScene {
        Scenes Scene = Scenes::IntroScene;
        bool Active = false;
        bool UnloadOnDeactive = false;  // its bundle is not kept in memory
        DESCRIBED(RemoteScene, Scene, Active, UnloadOnDeactive)
    };
    std::string AssetBundlePrefix = "scenes";
    std::vector<RemoteScene> SceneDict;

    bool IsRemoteScene(Scenes scene) const { return Find(scene) != nullptr; }
    bool ShouldUnloadOnDeactive(Scenes scene) const { return IsRemoteScene(scene) && Find(scene)->UnloadOnDeactive; }
    DESCRIBED(RemoteSceneConfig, AssetBundlePrefix, SceneDict)

private:
    const RemoteScene* Find(Scenes scene) const;  // an active one
};

// Fetches a remote scene's bundle behind a popup, and makes its scene one that the scene stack can load.
class RemoteSceneManager : public SingletonOf<RemoteSceneManager> {
public:
    RemoteSceneManager();
    engine::Ref<RemoteSceneConfig> _config;

    bool IsRemoteScene(Scenes scene) const { return _config && _config->IsRemoteScene(scene); }
    std::string GetBundleName(Scenes scene) const;
    // Whether the scene can be opened now. The player is told when it cannot.
    engine::Task<bool> LoadRemoteScene(Scenes scene, engine::Delegate<void(float)> onProgress = {});
    void UnloadRemoteScene(Scenes scene);  // where the catalogue says so

private:
    std::map<std::string, std::shared_ptr<AssetBundle>> _loadedBundles;
};

}  // namespace game
