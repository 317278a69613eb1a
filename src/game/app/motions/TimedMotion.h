#pragma once
#include "game/app/stack/SSMotion.h"

namespace game {

// Takes the same time whichever way it goes, at an even pace.
class TimedMotion : public SSMotion {
public:
    static constexpr float COMMON_TIME = 0.25f;
    float TimeShow() override { return COMMON_TIME; }
    float TimeHide() override { return COMMON_TIME; }
    float TimeShowBack() override { return COMMON_TIME; }
    float TimeHideBack() override { return COMMON_TIME; }
    DESCRIBED(TimedMotion)

protected:
    void OnFirstFrame() override;
    void RunEvenly(std::function<void(const float&)> step) { Run(COMMON_TIME, engine::Ease::Linear, std::move(step)); }
};

}  // namespace game
