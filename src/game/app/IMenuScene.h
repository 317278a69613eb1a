#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/screens/Scenes.h"

namespace game {

// What of the menu's bars is seen.
enum class MainMenuState : int {
    HideAll = 0,
    ShowTopBar = 1,
    ShowBottomBar = 2,
    ShowAll = 3,
    None = 4,
    HideTopBar = 5
};

// The bars around the menu's screens: see SceneManager::RegisterMenu.
class IMenuScene {
public:
    virtual ~IMenuScene() = default;
    virtual void SetMenuState(MainMenuState nextState) = 0;
    virtual void SetMenuBtn(int typeSceneMerge) = 0;
    virtual void SwitchTab(bool isSonglist) = 0;
    virtual void SwitchTab(int type) = 0;

    // What it opens once it is there, with SceneManager::OpenSceneNormal.
    struct Data {
        Scenes nextScene = Scenes::IntroScene;
        engine::Any data;
        SSCallBackDelegate onNextSceneLoaded;
    };
};

}  // namespace game
