#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"

namespace game::tabbyfray {

// Lights its objects one after the other when a bar has ended. With the usual times they light with the four beats of
// the next one.
class SP_SkillMgr final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> shineObjs;
    float shineDropDelay = 0.5f, pauseAfterCycle = 2;
    DESCRIBED(SP_SkillMgr, shineObjs, shineDropDelay, pauseAfterCycle)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRhythm(E_RhythmToAction) { Start(Shine()); }
    engine::Routine Shine();
};

}  // namespace game::tabbyfray
