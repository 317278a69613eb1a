#include "game/app/SceneManager.h"

namespace game {

// Opens a scene, as a screen or as a popup.
class GotoScene : public engine::Component {
public:
    Scenes sceneName = Scenes::MergeSceneUI_3;

    void GoScene() const { SceneManager::OpenScene(sceneName); }
    void GoPopUp() const { SceneManager::OpenPopup(sceneName); }
    DESCRIBED(GotoScene, sceneName, GoScene, GoPopUp)
};

}  // namespace game
