#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"

namespace game::samples {

// The frame of a sample that is opened as a screen: it leads back home.
class SampleScreen : public SSController {
public:
    void OnKeyBack() override { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }
    DESCRIBED(SampleScreen)
};

}  // namespace game::samples
