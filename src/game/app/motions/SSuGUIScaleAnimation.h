#pragma once
#include "game/app/motions/TimedMotion.h"

namespace game {

// Grows out of its middle, a little too large at first.
class SSuGUIScaleAnimation : public TimedMotion {
public:
    void PlayShow() override { Scale(0, 0.7f, 1); }
    void PlayHide() override { Scale(1, 0.3f, 0); }
    void Reset(AnimType type) override;
    DESCRIBED(SSuGUIScaleAnimation)

private:
    void Scale(float from, float widestAt, float to);
    void SetScale(float scale);
};

}  // namespace game
