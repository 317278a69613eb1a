#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"

namespace game::tabbyfray {

class HpShow;

// Throws something at the end of every second bar, after a warning. In the bar before, its sign tells what to do.
class ThrowSkill : public engine::Component {
public:
    engine::Ref<engine::Entity> bombingPoint, throwObj, warningObj;
    float warningTime = 2, pauseAfterCycle = 2;
    int attackDistance = 20;  // to the hero on its left
    engine::Ref<engine::Sprite> attackImg;
    bool loopBombing = true;
    bool ThrowsNext() const { return _curRound >= _restRound && IsInReach(); }  // at the end of this bar
    void StartBombingCycle();                                                   // throws in a loop, without bars
    void StopBombingCycle();

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    virtual bool MayCount() = 0;  // at the end of this bar
    virtual bool MayThrow() const = 0;
    bool IsInReach() const;
    DESCRIBED(ThrowSkill, bombingPoint, throwObj, warningObj, warningTime, pauseAfterCycle, attackDistance, attackImg,
              loopBombing)

private:
    void OnRhythmEnd(E_RhythmToAction action);
    void Throw();
    void ThrowNow();
    engine::Routine BombingCycle();
    int _restRound = 1, _curRound = 1;
    bool isBombing = false;
    engine::Ref<HpShow> parentHpShow;
};

}  // namespace game::tabbyfray
