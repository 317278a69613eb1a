#pragma once
// Components that each keep one property of their object moving.
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class RawImage;
class RectBox;
}  // namespace engine

namespace game {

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
