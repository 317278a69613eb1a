#pragma once

namespace engine {
class Image;
}  // namespace engine

namespace game {

// Lets a pointing hand appear after a while, and pulse.
class CircleEffect : public engine::Component {
public:
    engine::Ref<engine::Image> handIcon;
    float duration = 1;
    DESCRIBED(CircleEffect, handIcon, duration)

private:
    void OnFirstFrame() override;
};

}  // namespace game
