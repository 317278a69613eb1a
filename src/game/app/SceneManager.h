#pragma once
#include "engine/base/Any.h"
#include "engine/base/Delegate.h"
#include "game/app/Scenes.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

enum class SceneLocationForAnalytics : int { gameplay = 4, revive = 5 };

// Opens screens and popups.
class SceneManager : public SingletonOf<SceneManager> {
public:
    static void OpenScene(Scenes scene, engine::Any data = {}, engine::Delegate<void()> onLoaded = {});
    static void OpenPopup(Scenes popup, engine::Any data = {});  // over the screen
    static void CloseScene();                                    // the popup opened last
    static Scenes CurrentScene();                                // the screen
    static bool IsPlayScene();                                   // a song has the player's ear

    SceneLocationForAnalytics SceneLocation = SceneLocationForAnalytics::gameplay;
    engine::Any Data;  // for the scene opened last

private:
    std::vector<Scenes> popups_;
};

}  // namespace game
