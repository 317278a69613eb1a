#pragma once
#include "engine/base/Math.h"
#include "engine/motion/Tween.h"
#include "game/app/stack/SSMotion.h"

namespace game {

// Slides its panel, evenly and in real time.
class SlideMotion : public SSMotion {
public:
    static constexpr float COMMON_TIME = 0.25f;
    float TimeShow() override { return COMMON_TIME; }
    float TimeHide() override { return COMMON_TIME; }
    float TimeShowBack() override { return COMMON_TIME; }
    float TimeHideBack() override { return COMMON_TIME; }
    void PlayShow() override { Slide(Outside(), {}); }
    void PlayHide() override { Slide({}, Outside()); }
    void Reset(AnimType type) override;
    DESCRIBED(SlideMotion)

protected:
    void OnFirstFrame() override;
    virtual engine::Vec2 Outside() const = 0;           // where it comes from, and goes to
    virtual engine::Vec2 Behind() const { return {}; }  // where it waits while another screen is on it
    engine::Vec2 Room() const;                          // the screen, in units of its canvas
    void Slide(engine::Vec2 from, engine::Vec2 to);

private:
    engine::Tween tween_;
};

}  // namespace game
