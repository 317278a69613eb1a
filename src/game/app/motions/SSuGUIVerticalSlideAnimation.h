#pragma once
#include "game/app/motions/SlideMotion.h"

namespace game {

enum class SlideDirection : int { FROM_BOTTOM = 0, FROM_TOP = 1 };
DESCRIBED_ENUM(SlideDirection, FROM_BOTTOM, FROM_TOP)

// Comes over the screen below, which stays where it is.
class SSuGUIVerticalSlideAnimation : public SlideMotion {
public:
    SlideDirection m_Direction = SlideDirection::FROM_BOTTOM;
    DESCRIBED(SSuGUIVerticalSlideAnimation, m_Direction)

protected:
    engine::Vec2 Outside() const override {
        return {0, m_Direction == SlideDirection::FROM_TOP ? Room().y : -Room().y};
    }
};

}  // namespace game
