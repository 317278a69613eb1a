#pragma once
#include "engine/scene/Component.h"

namespace game {

// Writes the smoothed time of a frame, and frames a second, along the upper edge.
class FPS : public engine::Component {
public:
    static void SetVisible(bool visible);  // the one made last; the first call that shows it makes it
    static bool IsVisible();
    DESCRIBED(FPS)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnDeveloperGui() override;
    float deltaTime_ = 0;
};

}  // namespace game
