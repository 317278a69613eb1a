#pragma once
#include "engine/scene/Component.h"

namespace game::merrowin {

// On the camera: a screen that is less wide shows less of what comes, and the merrow equally far from its edge.
class MerrowinView final : public engine::Component {
public:
    float left = -10.8f;  // where the picture begins, unless it is so wide that it shows more than that
    DESCRIBED(MerrowinView, left)

private:
    void OnCreated() override { OnFrame(); }
    void OnFrame() override;
};

}  // namespace game::merrowin
