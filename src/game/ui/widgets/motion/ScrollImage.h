#pragma once
#include "engine/draw/Texture.h"
#include "engine/ui/Graphic.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// A picture as high as its box that slides through it again and again: a shine over a button.
class ScrollImage final : public engine::Graphic {
public:
    ScrollImage() { takesTouches = false; }
    engine::Ref<engine::Sprite> sprite;
    float speed = 1;          // widths of the box a second
    float min = -1, max = 1;  // where its left edge begins and ends, in widths of the box
    float offsetPercent = 0;
    float delayTime = 0;  // between passes

    void Fill(std::vector<engine::Vertex>& corners) const override;
    const engine::Texture* Picture() const override;
    DESCRIBED(ScrollImage, sprite, speed, min, max, offsetPercent, delayTime)

private:
    void OnFrame() override;
    float pause_ = 0;
};

}  // namespace game
