#pragma once
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"
#include "game/safemode/kit/SafeModeSceneName.h"

namespace game::vellotap {

using safemode::SafeModeSceneName;

enum class StateLoading : std::uint8_t { Splash, Loading };  // how the loading screen looks

// Every change of scene within this game, behind its loading screen. When a scene cannot be had, the old one stays and
// a toast says so.
class SceneLoader {
public:
    static void LoadScene(SafeModeSceneName scene, StateLoading stateLoading);
    static int Changes();  // how many there were in this run; as many as before a wait: the player is still there
    static engine::Task<bool> LoadSceneAsyncRemote(SafeModeSceneName scene);
    // A scene by the engine's own name for it.
    static engine::Task<> LoadSceneAsync(std::string sceneName, StateLoading stateLoading,
                                         engine::Delegate<void()> onComplete = {}, float postDelay = 0);

    static bool IsOpen(SafeModeSceneName scene);  // also while it is about to open

    // The key of a scene: when the change is announced, so that the old one hides, and when the new one is there.
    static engine::Event<const std::string&>& OnSceneLoaded();
    static void SceneManager_OnSceneLoadingComplete(const std::string& sceneName);
    static void SceneManager_OnSceneLoadingProgress(float progress);
    static void SubscribeEvents() {}
    static void UnsubscribeEvents() {}
};

// A scene by its address in the catalogue. Never throws. Unused in the game.
struct SafeModeSceneLoader {
    static engine::Task<bool> LoadSafeModeScene(std::string sceneAddress);
};

}  // namespace game::vellotap
