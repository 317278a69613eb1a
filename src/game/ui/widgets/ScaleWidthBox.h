#pragma once

namespace game {

// Keeps its image at a multiple of its sprite's size.
class ScaleWidthBox : public engine::Component {
public:
    float x = 1, y = 1;
    DESCRIBED(ScaleWidthBox, x, y)

private:
    void OnFrame() override;
};

}  // namespace game
