/*
 * Counts bars through the rhythm event and throws when the count is full, if the derived class
 * allows it. MayCount decides whether a bar counts, and MayThrow is asked just before the warning
 * starts. The bombing cycle is a second way to ThrowNow that runs on seconds and skips both
 * questions.
 */
#include "game/safemode/tabbyfray/enemies/ThrowSkill.h"

#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/enemies/HpShow.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"

namespace game::tabbyfray {

using enum E_EventType;

// Signed: an enemy at 30 and a hero at 12 give 18, within the default reach of 20. A hero further
// right gives a negative number, which also counts as in reach.
static float DistanceToHero(const engine::Entity& from) {
    return from.Position().x - PlayerMgr::Instance().PlayerPos().x;
}

void ThrowSkill::OnEnabled() {
    parentHpShow = Owner().GetAbove<HpShow>();
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger, {this, &ThrowSkill::OnRhythmEnd});
}
void ThrowSkill::OnDisabled() {
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger, {this, &ThrowSkill::OnRhythmEnd});
}
bool ThrowSkill::IsInReach() const { return DistanceToHero(Owner()) < static_cast<float>(attackDistance); }

void ThrowSkill::OnRhythmEnd(E_RhythmToAction) {
    if (!MayCount()) return;
    // Both counters start at 1, so the first counted bar throws. The next shows the attack sign,
    // the one after throws again.
    if (_curRound < _restRound) {
        ++_curRound;
        if (parentHpShow) parentHpShow->SetPrompt(attackImg);
        return;
    }
    // Starts over even when MayThrow refuses, so a missed throw is not made up on the next bar.
    _curRound = 0;
    if (parentHpShow) parentHpShow->ResetPrompt();
    if (MayThrow()) Throw();
}
void ThrowSkill::Throw() {
    if (warningObj) warningObj->SetActive(true);
    engine::After(warningTime, {this, &ThrowSkill::ThrowNow}).SetLife(*this);
}
void ThrowSkill::ThrowNow() {
    if (!Active()) return;  // beaten meanwhile
    if (warningObj) warningObj->SetActive(false);
    engine::Log(engine::Format("{0} throws from {1:F1}", Owner().name, DistanceToHero(Owner())));
    if (auto* animator = Owner().GetAbove<engine::Animator>()) animator->SetTrigger("throw");
    if (!throwObj || !bombingPoint) return;
    engine::Copy(*throwObj).SetPosition(bombingPoint->Position());
}

void ThrowSkill::StartBombingCycle() {
    // The exchange keeps a second call from starting a second routine.
    if (!std::exchange(isBombing, true)) Start(BombingCycle());
}
void ThrowSkill::StopBombingCycle() {
    isBombing = false;
    EndRoutines();
}
engine::Routine ThrowSkill::BombingCycle() {
    while (isBombing) {
        if (warningObj) warningObj->SetActive(true);
        co_await engine::Seconds(warningTime);
        // ThrowNow hides the warning itself; without a throw it must be hidden here.
        if (IsInReach()) ThrowNow();
        else if (warningObj) warningObj->SetActive(false);
        // With the defaults one cycle lasts 2 + 2 + 2 = 6 seconds.
        co_await engine::Seconds(warningTime);
        co_await engine::Seconds(pauseAfterCycle);
        // Read at the end of a cycle, so clearing loopBombing lets the current one finish.
        isBombing = isBombing && loopBombing;
    }
}

}  // namespace game::tabbyfray
