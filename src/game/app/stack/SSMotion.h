#pragma once
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"

namespace game {

enum class AnimType : int { NO_ANIM = 0, SHOW = 1, SHOW_BACK = 2, HIDE = 3, HIDE_BACK = 4 };

// How a scene comes and goes: on the part of it that moves. The scene stack prepares a motion, plays it with the next
// frame and waits as long as it says, in real seconds. "Back" is how a screen leaves when another one is put on it, and
// how it returns.
class SSMotion : public engine::Component {
public:
    AnimType m_State = AnimType::NO_ANIM;
    virtual void Reset(AnimType /*type*/) {}  // moves it to where that motion begins
    virtual float TimeShow() { return 0; }
    virtual float TimeHide() { return 0; }
    virtual void PlayShow() {}
    virtual void PlayHide() {}
    virtual float TimeShowBack() { return 0; }
    virtual float TimeHideBack() { return 0; }
    virtual void PlayShowBack() {}
    virtual void PlayHideBack() {}
    float Play(AnimType type);  // answers how long it takes
    DESCRIBED(SSMotion)

protected:
    // Tells `step` the part of the way, from 0 to 1, in real time. It ends the run before.
    void Run(float seconds, engine::Ease ease, std::function<void(const float&)> step);
    void Stop();
};

}  // namespace game
