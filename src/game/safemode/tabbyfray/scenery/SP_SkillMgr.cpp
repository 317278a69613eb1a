#include "game/safemode/tabbyfray/scenery/SP_SkillMgr.h"

#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

using enum E_EventType;

void SP_SkillMgr::OnEnabled() {
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger, {this, &SP_SkillMgr::OnRhythm});
    Start(Shine());
}
void SP_SkillMgr::OnDisabled() {
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger, {this, &SP_SkillMgr::OnRhythm});
}
engine::Routine SP_SkillMgr::Shine() {
    co_await engine::Seconds(pauseAfterCycle);
    for (std::size_t i = 0; i < shineObjs.size(); ++i) {
        if (shineObjs[i]) shineObjs[i]->SetActive(true);
        co_await engine::Seconds(shineDropDelay);
    }
    for (const auto& one : shineObjs) {
        if (one) one->SetActive(false);
    }
}

}  // namespace game::tabbyfray
