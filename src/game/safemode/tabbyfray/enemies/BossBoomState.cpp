#include "game/safemode/tabbyfray/enemies/BossBoomState.h"

#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/Show.h"
#include "game/safemode/tabbyfray/scenery/BeatScales.h"

namespace game::tabbyfray {

using enum E_EventType;

void BossBoomState::OnEnabled() {
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger, {this, &BossBoomState::OnRhythmEnd});
    if (!std::exchange(isAdd, true)) JoinTheBeat(Owner());
}
void BossBoomState::OnDisabled() {
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                                  {this, &BossBoomState::OnRhythmEnd});
    Play(false);
}
void BossBoomState::Play(bool on) {
    if (auto* _animator = Owner().Get<engine::Animator>()) _animator->SetBool("isPlay", on);
}

void BossBoomState::OnRhythmEnd(E_RhythmToAction) {
    Play(true);
    if (_curRound < _restRound) {
        ++_curRound;
        return;
    }
    _curRound = 0;
    Start(BombingRun());
}
engine::Routine BossBoomState::BombingRun() {
    Show(warningObjMain, true);
    co_await engine::Seconds(pauseAfterCycle);
    Show(warningObjMain, false);
    co_await BombAll();
}
engine::Routine BossBoomState::BombAll() {
    for (std::size_t i = 0; i < bombingPoints.size(); ++i) {
        const engine::Ref<engine::Entity> warning = i < warningObjs.size() ? warningObjs[i] : nullptr;
        Show(warning, true);
        co_await engine::Seconds(bombDropDelay);
        Show(warning, false);
        if (boomObj) engine::Copy(*boomObj).SetPosition(bombingPoints[currentPointIndex]->Position());
        currentPointIndex = (currentPointIndex + 1) % bombingPoints.size();
    }
}

void BossBoomState::StartBombingCycle() {
    if (!std::exchange(isBombing, true)) Start(BombingCycle());
}
void BossBoomState::StopBombingCycle() {
    isBombing = false;
    EndRoutines();
}
engine::Routine BossBoomState::BombingCycle() {
    while (isBombing) {
        co_await engine::Seconds(pauseAfterCycle);
        co_await BombAll();
        isBombing = isBombing && loopBombing;
    }
}

}  // namespace game::tabbyfray
