#pragma once
#include "engine/base/events/Event.h"

namespace engine {
class Entity;
}

namespace game {

// Loads scenes by name and hands each one's root object to whoever waits for it. A scene is known here until it is
// unloaded, and is not loaded a second time meanwhile.
struct SSApplication {
    using OnLoadedDelegate = engine::Delegate<void(engine::Entity*)>;  // null when there is no such scene

    static void LoadLevel(const std::string& sceneName, bool isAsync, bool isAdditive, OnLoadedDelegate onLoaded);
    static void LoadScene(const std::string& sceneName);  // in place of all others
    static bool IsKnown(const std::string& sceneName);    // loaded, or on its way

    static void OnLoaded(engine::Entity& root);
    static void OnUnloaded(const std::string& sceneName);
    static void OnAllUnloaded();  // the scene stack has ended

    // Large scenes tell how far they are while they load, from 0 to 1.
    static bool IsProgressiveScene(std::string_view sceneName);
    static engine::Event<const std::string&, float>& OnProgress();
};

}  // namespace game
