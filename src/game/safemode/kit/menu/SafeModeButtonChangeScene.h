#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeSceneName.h"

namespace game::safemode {

// Lets the button beside it open a scene.
class SafeModeButtonChangeScene final : public engine::Component {
public:
    SafeModeSceneName sceneName = SafeModeSceneName::EmptyScene;
    void ChangeScene() const;
    DESCRIBED(SafeModeButtonChangeScene, sceneName, ChangeScene)

private:
    void OnCreated() override;
};

}  // namespace game::safemode
