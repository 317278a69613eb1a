/*
 * Gives an enemy a state that listens for the end of a bar and may then move it one step further
 * along the hero's way. OnRhythmEnd decides and shows a tip, Run follows half a second later, and
 * the end of the tween updates the step number and the facing. The state keeps a plain pointer to
 * its enemy, set on entry.
 */
#include "game/safemode/tabbyfray/enemies/EscapeEnemy.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/space/Collider.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/hero/PhysicsCheck.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"

namespace game::tabbyfray {
namespace {

using enum E_EventType;

class EscapeState final : public BaseState {
public:
    void OnEnter(Enemy& enemy) override {
        // Only the first entry subscribes; entering again just swaps the enemy, so that one bar
        // does not trigger two escapes.
        if (std::exchange(currentEnemy, &enemy)) return;
        EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger, {this, &EscapeState::OnRhythmEnd});
    }
    void OnExit() override {
        EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                                      {this, &EscapeState::OnRhythmEnd});
        auto* rhythm = RhythmMgr::GetInstance(false);
        // States also end with their scene. Only a beaten enemy is worth a tip.
        if (currentEnemy && currentEnemy->isDead && rhythm) rhythm->ShowPanelText(1206);
    }

private:
    void OnRhythmEnd(E_RhythmToAction) {
        constexpr int kRoom = 15;
        Enemy& enemy = *currentEnemy;
        const auto* collider = enemy.Owner().Get<engine::Collider>();
        if (enemy.isDead || !enemy.Sensor() || !enemy.Hp() || !collider) return;
        // The hero must stand to the left and on the same step as the enemy.
        if (!enemy.Sensor()->PlayerIsLeft() || PlayerMgr::Instance().moveStep != enemy.Hp()->curStepNum) return;
        // A draw of 5 or more means staying. The way must also be free for 15 units to the right.
        if (engine::TheRandom().Int(0, 10) > 4 || !PhysicsCheck::CanMove(*collider, kRoom)) return;
        if (enemy.faceDirX < 0) enemy.TurnAround();
        RhythmMgr::Instance().ShowPanelText(1205);
        // The delay is tied to the enemy's life, since Run reaches through currentEnemy.
        engine::After(0.5, [this] { Run(); }).SetLife(enemy);
    }
    void Run() {
        // It may have been beaten during the half second.
        if (currentEnemy->isDead) return;
        engine::Entity& object = currentEnemy->Owner();
        if (currentEnemy->Anim()) currentEnemy->Anim()->SetBool("walk", true);
        engine::MoveTo(object, object.Position() + PlayerMgr::Instance().MoveStepVector(), 1.5)
            .SetEase(engine::Ease::Linear)
            .OnComplete({*currentEnemy, [this] {
                             // Counted on arrival, so during the move the enemy still belongs to
                             // its old step. Hp() was checked before the run was scheduled.
                             ++currentEnemy->Hp()->curStepNum;
                             currentEnemy->TurnAround();
                             if (currentEnemy->Anim()) currentEnemy->Anim()->SetBool("walk", false);
                         }});
    }
};

}  // namespace

void EscapeEnemy::OnCreated() {
    Enemy::OnCreated();
    currentState = std::make_unique<EscapeState>();
}

}  // namespace game::tabbyfray
