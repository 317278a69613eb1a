#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Camera;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct TouchCover;

// A light under a finger, for as long as its animation has the flag "show".
class NoteTouchEffect : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Entity> parentTranform;  // of its copies

    void Begin(engine::Vec3 place) const;
    void End() const;
    void OnAnimationStart() const;  // its animation calls these
    void OnAnimationEnd() const;
    DESCRIBED(NoteTouchEffect, spriteRenderer, animator, parentTranform, OnAnimationStart, OnAnimationEnd)
};

// Gives each held note of the older play scene such a light, and uses them again.
class NoteTouchEffectManagement {
public:
    NoteTouchEffectManagement(engine::Camera& noteCamera, NoteTouchEffect& noteMultiTouchEffectScript);
    void OnTouchDown(engine::Entity& note, const TouchCover& touch);
    void OnTouchUp(engine::Entity& note);
    void OnGameReset() const;  // the free ones wait beside the screen

private:
    using EffectRef = engine::Ref<NoteTouchEffect>;
    engine::Ref<engine::Camera> noteCamera_;
    EffectRef baseEffectScript_;
    std::vector<EffectRef> queEffect_;  // free
    std::map<engine::Ref<engine::Entity>, EffectRef> dicEffect_;
};

}  // namespace game
