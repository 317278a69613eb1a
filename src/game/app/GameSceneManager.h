#pragma once
#include "game/app/stack/SSSceneManager.h"

namespace game {

// The scene stack of the game: it begins with the first screen as SceneManager knows it.
class GameSceneManager : public SSSceneManager {
    DESCRIBED(GameSceneManager)

protected:
    void OnFirstSceneLoad() override;
    void Quit() override;
};

}  // namespace game
