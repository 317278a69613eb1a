#pragma once
#include "engine/base/math/Math.h"
#include "game/app/motions/TimedMotion.h"

namespace game {

// Slides its panel.
class SlideMotion : public TimedMotion {
public:
    void PlayShow() override { Slide(Outside(), {}); }
    void PlayHide() override { Slide({}, Outside()); }
    void Reset(AnimType type) override;
    DESCRIBED(SlideMotion)

protected:
    virtual engine::Vec2 Outside() const = 0;           // where it comes from, and goes to
    virtual engine::Vec2 Behind() const { return {}; }  // where it waits while another screen is on it
    engine::Vec2 Room() const;                          // the screen, in units of its canvas
    void Slide(engine::Vec2 from, engine::Vec2 to);
};

}  // namespace game
