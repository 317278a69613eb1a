#include "game/app/GameSceneManager.h"

#include "game/app/SceneManager.h"

namespace game {

void GameSceneManager::OnFirstSceneLoad() {
    SceneManager::Initialize();
    const auto first = engine::TypeFor<Scenes>::Get().Number(m_FirstSceneName);
    if (first) SceneManager::OpenScene(static_cast<Scenes>(*first), {}, false, true);
}
void GameSceneManager::Quit() { SceneManager::QuitGame(); }

}  // namespace game
