#pragma once
#include "game/app/stack/SSSceneManager.h"

namespace game {

// The scene stack of the game, in the scene ScenesManager. It opens the splash screen once the loading overlay is
// there.
class GameSceneManager : public SSSceneManager {
public:
    void ShowGM(bool isShow);  // the developer panel; nothing of it is loaded before it is first shown
    DESCRIBED(GameSceneManager)

protected:
    void OnFrame() override;
    void OnFirstSceneLoad() override;
    void Quit() override;
};

}  // namespace game
