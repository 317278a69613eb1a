/*
 * Gives a screen four moves that can be set separately. Each way takes its time and its motion
 * from the same name, so the time reported is the one the move runs for.
 */
#pragma once
#include "game/app/motions/MoveMotion.h"

namespace game {

// A move for each way a screen comes and goes.
class SSAnimation : public MoveMotion {
public:
    // Names of style moves; one left empty takes no time.
    std::string m_ShowClip, m_HideClip, m_ShowBackClip, m_HideBackClip;
    float TimeShow() override { return Length(m_ShowClip); }
    float TimeHide() override { return Length(m_HideClip); }
    float TimeShowBack() override { return Length(m_ShowBackClip); }
    float TimeHideBack() override { return Length(m_HideBackClip); }
    void PlayShow() override { Move(AnimType::SHOW); }
    void PlayHide() override { Move(AnimType::HIDE); }
    void PlayShowBack() override { Move(AnimType::SHOW_BACK); }
    void PlayHideBack() override { Move(AnimType::HIDE_BACK); }
    DESCRIBED(SSAnimation, m_ShowClip, m_HideClip, m_ShowBackClip, m_HideBackClip)

protected:
    std::string MoveFor(AnimType type) const override;
    void OnFirstFrame() override;
};

}  // namespace game
