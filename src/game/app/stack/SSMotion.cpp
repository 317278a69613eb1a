/*
 * Picks the time and play method that belong to a kind of motion, and runs at most one tween for
 * each component.
 */
#include "game/app/stack/SSMotion.h"

#include "engine/motion/TweenValue.h"

namespace game {

float SSMotion::Play(AnimType type) {
    struct Way {
        float (SSMotion::*time)();
        void (SSMotion::*play)();
    };
    // In the order of AnimType without NO_ANIM: SHOW_BACK is 2 and so finds index 1.
    static constexpr Way ways[] = {{&SSMotion::TimeShow, &SSMotion::PlayShow},
                                   {&SSMotion::TimeShowBack, &SSMotion::PlayShowBack},
                                   {&SSMotion::TimeHide, &SSMotion::PlayHide},
                                   {&SSMotion::TimeHideBack, &SSMotion::PlayHideBack}};
    m_State = type;
    if (type == AnimType::NO_ANIM) return 0;
    const Way& way = ways[static_cast<int>(type) - 1];
    const float seconds = (this->*way.time)();
    (this->*way.play)();
    return seconds;
}

void SSMotion::Run(float seconds, engine::Ease ease, std::function<void(const float&)> step) {
    Stop();
    // Unscaled, so a paused or slowed game does not hold up its screens.
    engine::TweenOf<float>(*this, [] { return 0.0f; }, std::move(step), 1, seconds).SetEase(ease).SetUnscaled();
}
void SSMotion::Stop() { engine::TheTweens().Kill(*this); }

}  // namespace game
