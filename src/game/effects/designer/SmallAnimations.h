// Components that each keep one property of their object moving.
#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class RawImage;
class RectBox;
}  // namespace engine

namespace game {

class UiRotator : public engine::Component {
public:
    engine::Vec3 Direction{0, 0, 1};
    float Speed = 50;  // quarters of the degrees a second
    DESCRIBED(UiRotator, Direction, Speed)

private:
    void OnFrame() override;
};

// Floats about its place, out of step with others of its kind.
class SwayingObject : public engine::Component {
public:
    float amplitude = 10, frequency = 1;
    bool floatingX = false, floatingY = true, floatingZ = false;
    float randomOffsetRange = 10;
    DESCRIBED(SwayingObject, amplitude, frequency, floatingX, floatingY, floatingZ, randomOffsetRange)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    engine::Vec3 startPos{0};
    float phaseOffset = 0;
};

class RotatingObject : public engine::Component {
public:
    float speed = 30;  // degrees a second
    bool rotateX = false, rotateY = false, rotateZ = true;
    float randomOffsetRange = 10;
    DESCRIBED(RotatingObject, speed, rotateX, rotateY, rotateZ, randomOffsetRange)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    float phaseOffset = 0;
};

class RawImageScroller : public engine::Component {
public:
    engine::Ref<engine::RawImage> _rawImage;  // none: the one beside it
    float _scrollSpeedX = 0.1f, _scrollSpeedY = 0.1f;
    DESCRIBED(RawImageScroller, _rawImage, _scrollSpeedX, _scrollSpeedY)

private:
    void OnCreated() override;
    void OnFrame() override;
};

// Sets its animator's "isAnim" within two seconds, so that a wood does not sway as one.
class TreeAnimation : public engine::Component {
public:
    DESCRIBED(TreeAnimation)

private:
    void OnFirstFrame() override;
};

// Sets its animator's "isPlay".
class FinalAtkObj : public engine::Component {
public:
    DESCRIBED(FinalAtkObj)

private:
    void OnFirstFrame() override;
};

// Hides its object when its animator leaves a state.
class EndHide : public engine::Component {
public:
    std::string state;
    DESCRIBED(EndHide, state)

private:
    void OnCreated() override;
};

// Marks a hint that a free start does not need: its object hides as soon as it is made.
class ShowSkipTextForFreeStart : public engine::Component {
public:
    DESCRIBED(ShowSkipTextForFreeStart)

private:
    void OnCreated() override;
};

// A flame that stretches, and then swells.
class FireObj : public engine::Component {
public:
    float cycleDuration = 2;
    engine::Vec3 initialScale{1};
    engine::Curve scaleCurve = engine::Curve::Straight(0, 1);
    float yScaleMultiplier = 2, xyScaleMultiplier = 2;
    bool fixBottomPosition = true;

    void ResetAnimation();
    DESCRIBED(FireObj, cycleDuration, initialScale, (scaleCurve, Mark::Replaced), yScaleMultiplier, xyScaleMultiplier,
              fixBottomPosition, ResetAnimation)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    engine::Vec3 initialPosition{0};
    float timer = 0;
};

// As wide as a target that stands upright; in one that lies, as wide as upright content would be.
class FitWidthAspect : public engine::Component {
public:
    engine::Ref<engine::RectBox> target, me;
    engine::Ref<engine::CanvasGroup> meGroup;  // hidden until the target has a size
    engine::Vec2 nativeSizeTarget{1080, 1920};
    DESCRIBED(FitWidthAspect, target, me, meGroup, nativeSizeTarget)

private:
    void OnEnabled() override { Start(Fit()); }
    engine::Routine Fit();
};

struct AnimatorCallback {
    int id = 0;
    engine::Event<> called;
    DESCRIBED(AnimatorCallback, id, called)
};

// Passes the numbered events of an animation on.
class AnimatorEventCallbackTrigger : public engine::Component {
public:
    using Callback = engine::Delegate<void()>;
    void ExecuteCallbacks(int id) const;
    void SubscribeNonPersistentCallback(int id, const Callback& callback) { added_[id] += callback; }
    void UnsubscribeNonPersistentCallback(int id, const Callback& callback);
    void RemoveAllNonPersistentCallbacks() {  // and the callbacks that the scene's data set for any id
        _callbackTable.clear();
        added_.clear();
    }
    DESCRIBED(AnimatorEventCallbackTrigger, _callbackTable, ExecuteCallbacks)

private:
    std::vector<AnimatorCallback> _callbackTable;
    std::map<int, engine::Event<>> added_;
};

}  // namespace game
