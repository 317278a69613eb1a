#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game::tamborel {

class GameplayUI;
class LaneController;
class LoadingUI;
class MenuUI;

// Changes between the songs and the play, which stand side by side in one scene.
class GameplaySceneController final : public engine::Component {
public:
    engine::Ref<engine::Camera> _camera;
    engine::Ref<LaneController> _laneController;
    engine::Ref<LoadingUI> _loadingUI;
    engine::Ref<MenuUI> _menuUI;
    engine::Ref<GameplayUI> _gameplayUI;
    engine::Camera& MainCamera() const { return *_camera; }
    DESCRIBED(GameplaySceneController, _camera, _laneController, _loadingUI, _menuUI, _gameplayUI)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void Fit();  // places lanes, springs and beach for the size of the screen
    void OnInitSongList();
    void OnLoadGameplay();
    void OnGameEnd();
    void Switch(bool toMenu);  // while the cover is there
};

}  // namespace game::tamborel
