#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game::quillarc {

class TextDiamond;

// Where diamonds fly to: the world position behind the counter on the screen.
class DiamondTarget final : public engine::Component {
public:
    engine::Ref<engine::Entity> target;
    engine::Ref<engine::Camera> worldCamera;  // the main camera when none is set
    float worldDepth = 10;

    static engine::Vec3 WorldPosition();
    static TextDiamond* Counter();
    DESCRIBED(DiamondTarget, target, worldCamera, worldDepth)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace game::quillarc
