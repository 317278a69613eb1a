#include "game/app/stack/SSMotion.h"

namespace game {

float SSMotion::Play(AnimType type) {
    struct Way {
        float (SSMotion::*time)();
        void (SSMotion::*play)();
    };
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

}  // namespace game
