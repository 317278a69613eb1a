#include "game/app/GameSceneManager.h"

#include "game/app/SceneManager.h"

namespace game {

void GameSceneManager::OnFirstSceneLoad() { SceneManager::OpenScene(Scenes::SplashScreen); }
void GameSceneManager::Quit() { SceneManager::QuitGame(); }

}  // namespace game
