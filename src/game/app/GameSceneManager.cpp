#include "game/app/GameSceneManager.h"

#include "game/app/QuickStart.h"
#include "game/app/SceneManager.h"

namespace game {

void GameSceneManager::OnFirstSceneLoad() { StartStep(QuickStart()); }
void GameSceneManager::Quit() { SceneManager::QuitGame(); }

}  // namespace game
