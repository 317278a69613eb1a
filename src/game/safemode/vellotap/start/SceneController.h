#pragma once
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

// Hides what it stands on as soon as another scene is announced.
class SceneController final : public engine::Component {
public:
    SafeModeSceneName sceneName = SafeModeSceneName::EmptyScene;
    static void ShowAll();  // undoes the hiding when the other scene could not be opened
    DESCRIBED(SceneController, sceneName)

private:
    void OnEnabled() override;
    void OnDisabled() override { SceneLoader::OnSceneLoaded() -= {this, &SceneController::OnSceneLoaded}; }
    void OnSceneLoaded(const std::string& name);
};

}  // namespace game::vellotap
