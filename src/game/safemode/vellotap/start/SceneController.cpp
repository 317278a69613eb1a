#include "game/safemode/vellotap/start/SceneController.h"

#include "engine/scene/World.h"
#include "game/app/stack/SSAutoSceneManager.h"

namespace game::vellotap {

void SceneController::OnEnabled() {
    SceneLoader::OnSceneLoaded() += {this, &SceneController::OnSceneLoaded};
    if (sceneName != SafeModeSceneName::SafeMode_Vellotap_Intro) return;
    if (auto* mainGame = GetWorld().FindAny<SSAutoSceneManager>()) engine::Destroy(mainGame->Owner());
}

void SceneController::OnSceneLoaded(const std::string& name) {
    if (name != engine::KeyToText(sceneName)) Owner().SetActive(false);
}

void SceneController::ShowAll() {
    for (SceneController* one : engine::TheWorld().FindAll<SceneController>(engine::Inactive::Include))
        one->Owner().SetActive(true);
}

}  // namespace game::vellotap
