#include "game/app/GameSceneManager.h"

#include "game/app/MainGame.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/GameInitializer.h"

namespace game {

void GameSceneManager::OnFirstSceneLoad() {
    if (GameInitializer::accessGame()) MainGame::OpenHome();  // the player comes back from a small game
    else SceneManager::OpenScene(Scenes::SplashScreen);
}
void GameSceneManager::Quit() { SceneManager::QuitGame(); }

}  // namespace game
