#pragma once
#include "game/app/stack/SSSceneManager.h"

namespace game {

// The scene stack of the game, in the scene ScenesManager. It opens the splash screen once the loading overlay is
// there.
class GameSceneManager : public SSSceneManager {
    DESCRIBED(GameSceneManager)

protected:
    void OnFirstSceneLoad() override;
    void Quit() override;
};

}  // namespace game
