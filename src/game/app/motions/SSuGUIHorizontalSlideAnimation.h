#pragma once
#include "game/app/motions/SlideMotion.h"

namespace game {

// Comes from the right, and makes room for the next one to the left.
class SSuGUIHorizontalSlideAnimation : public SlideMotion {
public:
    void PlayShowBack() override { Slide(Behind(), {}); }
    void PlayHideBack() override { Slide({}, Behind()); }
    DESCRIBED(SSuGUIHorizontalSlideAnimation)

protected:
    engine::Vec2 Outside() const override { return {Room().x, 0}; }
    engine::Vec2 Behind() const override { return {-std::trunc(Room().x / 2), 0}; }
};

}  // namespace game
