#pragma once
// Small things that keep moving by themselves, to draw the eye or to show that the game is at work.
#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"

namespace engine {
class Image;
class Particles;
class ScrollView;
class Sprite;
}  // namespace engine

namespace game {

// A bouncing arrow that is shown while a list has more below.
class ScrollViewArrow : public engine::Component {
public:
    engine::Ref<engine::RectBox> arrow;
    engine::Ref<engine::ScrollView> scrollView;
    DESCRIBED(ScrollViewArrow, arrow, scrollView)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    engine::Vec2 originPosition{0};
    engine::Tween arrowTween;
};

// Lets a pointing hand appear after a while, and pulse.
class CircleEffect : public engine::Component {
public:
    engine::Ref<engine::Image> handIcon;
    float duration = 1;
    DESCRIBED(CircleEffect, handIcon, duration)

private:
    void OnFirstFrame() override;
};

// Turns its object in steps, like the spokes of a waiting sign.
class StepSpinningTransform : public engine::Component {
public:
    int _steps = 10;
    float _secondsPerStep = 0.1f;
    bool _clockwise = true;
    DESCRIBED(StepSpinningTransform, _steps, _secondsPerStep, _clockwise)

private:
    void OnEnabled() override { Start(Spin()); }
    engine::Routine Spin() const;
};

// Lets its object bob up and down, until it is first disabled.
class FloatingObject : public engine::Component {
public:
    float moveDistance = 0.5f, duration = 1.5f;
    engine::Ease easeType = engine::Ease::InOutSine;
    DESCRIBED(FloatingObject, moveDistance, duration, easeType)

private:
    void OnFirstFrame() override;
    void OnDisabled() override { _moveTween.Kill(); }
    engine::Tween _moveTween;
};

// A picture as high as its box that slides through it again and again: a shine over a button.
class ScrollImage final : public engine::Graphic {
public:
    ScrollImage() { takesTouches = false; }
    engine::Ref<engine::Sprite> sprite;
    float speed = 1;          // widths of the box a second
    float min = -1, max = 1;  // where its left edge begins and ends, likewise
    float offsetPercent = 0;
    float delayTime = 0;  // between passes

    void Fill(std::vector<engine::Vertex>& corners) const override;
    const engine::Texture* Picture() const override;
    DESCRIBED(ScrollImage, sprite, speed, min, max, offsetPercent, delayTime)

private:
    void OnFrame() override;
    float pause_ = 0;
};

// Plays an effect whenever its object is activated, and deactivates that when the effect's time is over.
class ParticlePlayBox : public engine::Component {
public:
    engine::Ref<engine::Particles> particle;  // none: its own
    DESCRIBED(ParticlePlayBox, particle)

private:
    void OnEnabled() override { Start(Play()); }
    engine::Routine Play();
};

// Scales the trails below it, which take no notice of their objects' scale.
class ParticleScale : public engine::Component {
public:
    void ScaleTrailRenderers(float scaleFactor) const;
    DESCRIBED(ParticleScale)
};

}  // namespace game
