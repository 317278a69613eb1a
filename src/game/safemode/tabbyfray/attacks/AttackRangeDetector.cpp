#include "game/safemode/tabbyfray/attacks/AttackRangeDetector.h"

#include "engine/space/BoxCollider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/run/IRhythmRun.h"

namespace game::tabbyfray {

float AttackRangeDetector::AtkRange() const {
    const auto* run = mgr ? mgr->Get<IRhythmRun>() : nullptr;
    return run ? 2 * run->HalfAtkRange() : 0;
}
void AttackRangeDetector::OnCreated() { Owner().GetOrAdd<engine::BoxCollider>().SetSize({AtkRange(), 1}); }

AttackRangeDetector::Foes* AttackRangeDetector::ListOf(int layer) {
    return layer == kLeftMonster ? &_leftEnemys : layer == kRightMonster ? &_rightEnemys : nullptr;
}
void AttackRangeDetector::OnContactEnter(const engine::Contact& contact) {
    const engine::Entity& other = contact.other.Owner();
    auto* character = other.Get<Character>();
    if (!character) return;
    Foes* list = ListOf(other.layer);
    const engine::Ref<Character> foe(character);
    if (list && std::ranges::find(*list, foe) == list->end()) list->push_back(foe);  // it may have several colliders
    else if (other.layer == kEnemyLayer) _bossEnemy = character;
}
void AttackRangeDetector::OnContactExit(const engine::Contact& contact) {
    const engine::Entity& other = contact.other.Owner();
    if (other.layer == kEnemyLayer) _bossEnemy = nullptr;
    const engine::Ref<Character> gone(other.Get<Character>());
    std::erase(_leftEnemys, gone);  // a foe from the pool may have changed its side since
    std::erase(_rightEnemys, gone);
}

void AttackRangeDetector::ApplyAtk(bool isLeft) {
    if (_bossEnemy) _bossEnemy->GetDamage(1, Owner());
    Foes& foes = isLeft ? _leftEnemys : _rightEnemys;
    std::erase_if(foes, [](const auto& foe) { return !foe; });
    if (foes.empty()) return;
    const engine::Ref<Character> first = foes.front();
    foes.erase(foes.begin());
    first->GetDamage(1, Owner());
}

}  // namespace game::tabbyfray
