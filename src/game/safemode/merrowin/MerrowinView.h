#pragma once
#include "engine/scene/Component.h"

namespace game::merrowin {

// Places the camera so that the merrow is equally far from the left edge of any screen. A narrower one shows less of
// what comes.
class MerrowinView final : public engine::Component {
public:
    float left = -10.8f;  // where the picture begins, unless it is so wide that it shows more than that
    DESCRIBED(MerrowinView, left)

private:
    void OnCreated() override { OnFrame(); }
    void OnFrame() override;
};

}  // namespace game::merrowin
