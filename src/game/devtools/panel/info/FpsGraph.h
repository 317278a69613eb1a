#pragma once
#include "engine/scene/Component.h"

namespace game {

// Draws how long the last frames took as a curve in the upper right corner.
class FpsGraph : public engine::Component {
public:
    static bool IsVisible();
    static void SetVisible(bool visible);  // the first call that shows it makes it
    DESCRIBED(FpsGraph)

private:
    void OnCreated() override;
    void OnDeveloperGui() override;
    std::array<float, 240> milliseconds_{};
    int next_ = 0;
};

}  // namespace game
