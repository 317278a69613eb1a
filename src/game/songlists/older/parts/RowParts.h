#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/songlists/older/parts/ItemChartControll.h"

namespace game {

class VisualState;

// Sets how large a row's button is to the touch, as a test says.
void ShowTouchZone(VisualState* zone);

using ItemChartControllUGUI = ItemChartControll;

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

// One that keeps its pause, and turns on from where it was.
class RotateEffect : public engine::Component {
public:
    float rotateSpeed = 1, scaleTo = 1, scaleSpeed = 1;

    void ResetEffect();
    DESCRIBED(RotateEffect, rotateSpeed, scaleTo, scaleSpeed)

private:
    void OnEnabled() override { ResetEffect(); }
    void OnFrame() override;
    float scale_ = 0, angle_ = 0, direction_ = 1, delay_ = 0, timer_ = 0;
};

}  // namespace game
