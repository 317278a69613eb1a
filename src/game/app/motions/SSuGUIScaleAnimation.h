#pragma once
#include "engine/motion/Tween.h"
#include "game/app/stack/SSMotion.h"

namespace game {

// Grows out of its middle, a little too large at first.
class SSuGUIScaleAnimation : public SSMotion {
public:
    static constexpr float COMMON_TIME = 0.25f;
    float TimeShow() override { return COMMON_TIME; }
    float TimeHide() override { return COMMON_TIME; }
    float TimeShowBack() override { return COMMON_TIME; }
    float TimeHideBack() override { return COMMON_TIME; }
    void PlayShow() override { Scale(0, 0.7f, 1); }
    void PlayHide() override { Scale(1, 0.3f, 0); }
    void Reset(AnimType type) override;
    DESCRIBED(SSuGUIScaleAnimation)

protected:
    void OnFirstFrame() override;

private:
    void Scale(float from, float widestAt, float to);
    void SetScale(float scale);
    engine::Tween tween_;
};

}  // namespace game
