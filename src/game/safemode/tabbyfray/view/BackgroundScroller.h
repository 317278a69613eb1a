#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Moves a tiled picture to the left without end, and lets it breathe. It needs one tile more than is seen.
class BackgroundScroller final : public engine::Component {
public:
    float scrollSpeed = 0.5f;  // tenths of a tile a second
    bool enableYStretch = true;
    float stretchAmount = 0.1f, stretchInterval = 2;
    void AllStop();
    float Offset() const { return offset; }     // tiles
    float Stretch() const { return stretch_; }  // its height against that of the drawing
    DESCRIBED(BackgroundScroller, scrollSpeed, enableYStretch, stretchAmount, stretchInterval)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void UpdateYStretchAnimation();
    float offset = 0, stretchTimer = 0, stretch_ = 1;
    engine::Vec3 home_{0}, scale_{1};
};

}  // namespace game::tabbyfray
