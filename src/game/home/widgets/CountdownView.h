#pragma once
#include "engine/motion/Tween.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// Counts a number down while a ring fills.
class CountdownView : public engine::Component {
public:
    engine::Ref<engine::Label> lbCountdown;
    engine::Ref<engine::Image> spriteCountdown;

    void DoCountdown(float countdown, float timePerStep, engine::Delegate<void()> OnComplete = {});
    void StopCountdown() { tween.Kill(); }  // without calling
    DESCRIBED(CountdownView, lbCountdown, spriteCountdown, StopCountdown)

private:
    engine::Tween tween;
};

}  // namespace game
