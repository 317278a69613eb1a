#pragma once
// What the older play scene says about each tap.
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// One call-out: a picture for each judgement, shown with an animation. 0 is none, then bad, good and perfect.
class PerfectEffect : public engine::Component {
public:
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::SpriteRenderer> spriteImage;
    std::vector<engine::Ref<engine::Sprite>> lstSprite;

    void ShowNormal() const { Show(0); }
    void ShowBad() const { Show(1); }
    void ShowGood() const { Show(2); }
    void ShowPerfect() const { Show(3); }
    void Show(int judgement) const;
    DESCRIBED(PerfectEffect, animator, spriteImage, lstSprite, ShowNormal, ShowBad, ShowGood, ShowPerfect)
};

// Lets its call-outs take turns, and tells the perfect line.
class PerfectControl : public engine::Component {
public:
    engine::Event<int> onShowStatus;
    std::vector<engine::Ref<PerfectEffect>> lstPerfect;
    bool needShow = true;  // false once it was asked for while it was hidden

    void ShowStatus(int status);
    DESCRIBED(PerfectControl, lstPerfect, needShow, ShowStatus)

private:
    std::size_t count_ = 0;  // whose turn it is
};

// A call-out on the perfect line, which says the same judgement.
class LineCenterEffectOp1 : public PerfectEffect {
public:
    engine::Ref<PerfectControl> perfectCtr;
    DESCRIBED(LineCenterEffectOp1, perfectCtr)

private:
    void OnFirstFrame() override;
    void OnShowStatus(int status) const;
};

// A perfect line that only stirs with each judgement.
class LineCenterEffectOp2 : public engine::Component {
public:
    engine::Ref<PerfectControl> perfectCtr;
    engine::Ref<engine::Animator> animator;
    DESCRIBED(LineCenterEffectOp2, perfectCtr, animator)

private:
    void OnFirstFrame() override;
    void OnShowStatus(int) const;
};

}  // namespace game
