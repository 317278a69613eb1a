/*
 * Loads scenes by name and keeps a list of who waits for each. LoadLevel enters the name and
 * starts the load, Await gets the root, and Report hands it to its SSRoot, which comes back
 * through OnLoaded to call the waiter. The entry outlives that call, and so a name stays known
 * until OnUnloaded or OnAllUnloaded removes it.
 */
#include "game/app/stack/SSApplication.h"

#include "engine/scene/Scenes.h"
#include "game/app/stack/SSRoot.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

struct Loading {
    std::map<std::string, SSApplication::OnLoadedDelegate>
        waiting;  // who waits for each scene; an entry stays until its scene is unloaded
    engine::Event<const std::string&, float> onProgress;
};
engine::PerRun<Loading> loading;

void Tell(const std::string& name, float percent) { loading->onProgress(name, percent); }
engine::Task<> Follow(std::shared_ptr<engine::SceneLoad> load) {
    while (!load->Done()) {
        // Held at 0.99 so that listeners hear 1 just once, after the load is done.
        Tell(load->name, std::min(load->Progress(), 0.99f));
        // LoadLevel has withheld this leave; without it the scene would not come to life.
        if (load->Progress() >= 0.9f) load->mayActivate = true;
        co_await engine::NextFrame();
    }
    Tell(load->name, 1);
}

void Report(const std::string& name, engine::Entity* root) {
    if (SSRoot* report = root ? root->Get<SSRoot>() : nullptr) {
        root->name = name;  // the scene stack finds a scene by its root's name
        return report->Report();
    }
    const char* problem = !root ? "there is no scene " : "there is no SSRoot on the root of scene ";
    LogV2::LogError(problem + name, true);
    if (root) engine::Destroy(*root);
    const auto found = loading->waiting.find(name);
    if (found == loading->waiting.end()) return;
    const SSApplication::OnLoadedDelegate waiting = std::move(found->second);
    // Removed before the call, so that the waiter may try the same name again.
    loading->waiting.erase(found);
    if (waiting) waiting(nullptr);
}

// Scopes that the scene builds up to its first frame get the game's scope for a parent.
engine::Task<> Await(std::shared_ptr<engine::SceneLoad> load) {
    // Lives until this coroutine ends, one frame after the report.
    std::optional<LifetimeScope::ParentOverride> inside;
    if (ISceneRootScopeAdapter* adapter = ISceneRootScopeAdapter::Current()) inside.emplace(adapter->GetRoot());
    const engine::Ref<engine::Entity> root = co_await load->Root();
    Report(load->name, root.Get());  // at once, so that whoever opens it comes before its first frame
    co_await engine::NextFrame();
}

}  // namespace

void SSApplication::LoadLevel(const std::string& sceneName, bool isAsync, bool isAdditive, OnLoadedDelegate onLoaded) {
    // A name already known is refused, and the new onLoaded is dropped without a call.
    if (!loading->waiting.try_emplace(sceneName, std::move(onLoaded)).second) {
        return LogV2::LogWarning("Loaded this scene before. Please check again.");
    }
    // With a scene stack, "OnBoarding" is loaded additively and later, even if both flags are
    // false.
    const bool isProgressive = SSSceneManager::Instance() && IsProgressiveScene(sceneName);
    const auto mode = isAdditive || isProgressive ? engine::SceneMode::Additive : engine::SceneMode::Single;
    const bool isLater = isAsync || isProgressive || engine::TheScenes().Expects(sceneName);
    const auto load =
        isLater ? engine::TheScenes().LoadLater(sceneName, mode) : engine::TheScenes().Load(sceneName, mode);
    // Must come before Follow, which gives the leave back at 0.9.
    if (isProgressive) load->mayActivate = false;
    if (isProgressive) Follow(load);
    Await(load);
}

// Makes no entry in `waiting`, so IsKnown does not learn of this load.
void SSApplication::LoadScene(const std::string& sceneName) { engine::TheScenes().Load(sceneName); }
bool SSApplication::IsKnown(const std::string& sceneName) { return loading->waiting.contains(sceneName); }

void SSApplication::OnLoaded(engine::Entity& root) {
    const auto found = loading->waiting.find(root.name);
    if (found == loading->waiting.end()) return;
    // A copy, since the waiter may unload the scene and so erase the entry while it runs.
    const OnLoadedDelegate waiting = found->second;
    if (waiting) waiting(&root);
}
void SSApplication::OnUnloaded(const std::string& sceneName) { loading->waiting.erase(sceneName); }

void SSApplication::OnAllUnloaded() { loading->waiting.clear(); }

bool SSApplication::IsProgressiveScene(std::string_view sceneName) {
    return sceneName == "MergeSceneUI_1" || sceneName == "MergeSceneUI_3" || sceneName == "OnBoarding";
}
engine::Event<const std::string&, float>& SSApplication::OnProgress() { return loading->onProgress; }

}  // namespace game
