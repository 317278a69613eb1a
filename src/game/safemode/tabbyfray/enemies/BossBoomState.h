#pragma once
#include "engine/motion/animators/Animator.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"

namespace game::tabbyfray {

// Bombs a row of points, one after the other, in every second bar.
class BossBoomState final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> bombingPoints, warningObjs;  // a warning for each point
    engine::Ref<engine::Entity> warningObjMain, boomObj;
    float bombDropDelay = 0.5f, pauseAfterCycle = 2;
    bool loopBombing = true;
    void StartBombingCycle();  // bombs in a loop, without bars
    void StopBombingCycle();
    DESCRIBED(BossBoomState, bombingPoints, warningObjs, warningObjMain, boomObj, bombDropDelay, pauseAfterCycle,
              loopBombing)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRhythmEnd(E_RhythmToAction action);
    void Play(bool on);
    engine::Routine BombingRun();
    engine::Routine BombAll();
    engine::Routine BombingCycle();
    std::size_t currentPointIndex = 0;
    int _restRound = 1, _curRound = 1;
    bool isBombing = false, isAdd = false;
};

}  // namespace game::tabbyfray
