#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// A zone that takes the hero to another scene.
class SceneSwitch final : public engine::Component {
public:
    std::string SceneName;
    DESCRIBED(SceneSwitch, SceneName)

private:
    void OnContactEnter(const engine::Contact& contact) override;
};

}  // namespace game::tabbyfray
