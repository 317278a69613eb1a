#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

// A sparkle that turns, grows and shrinks, again and again, each time after another pause.
class StarSparkle : public engine::Component {
public:
    float duration = 0.5f, scaleTo = 1.5f;
    DESCRIBED(StarSparkle, duration, scaleTo)

private:
    void OnEnabled() override { startEffect(); }
    void OnDisabled() override { cycle_.Kill(); }
    void startEffect();
    engine::Tween cycle_;
};

}  // namespace game
