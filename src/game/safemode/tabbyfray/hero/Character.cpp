/*
 * Keeps hit points between damage, healing and rebirth, and counts down the time in which damage
 * is ignored. Both GetDamage overloads end in exactly one event, OnDie at zero or OnGetDamage
 * otherwise. Listeners see the reduced hit points.
 */
#include "game/safemode/tabbyfray/hero/Character.h"

#include "game/safemode/tabbyfray/attacks/Attack.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

void Character::OnCreated() {
    if (!notFullHp) currentHp = maxHp;
}

void Character::BeginInvulnerable(float time) {
    invulnerable = true;
    _invulnerableCouter = time;
}

void Character::GetDamage(const Attack& attacker) {
    if (invulnerable) return;
    currentHp = std::max(currentHp - attacker.Damage, 0);
    BeginInvulnerable(invulnerableDuration);
    if (currentHp == 0) OnDie();
    else OnGetDamage(attacker.Owner());
}
void Character::GetDamage(int dmg, const Attacker& attacker) {
    if (invulnerable || currentHp < 1) return;
    currentHp = std::max(currentHp - dmg, 0);
    // No invulnerability is begun on death here; Rebirth begins its own.
    if (currentHp == 0) return OnDie();
    BeginInvulnerable(invulnerableDuration);
    OnGetDamage(attacker);
}

void Character::OnFrame() {
    // The counter runs only while invulnerable and not isAlways, so a permanent state pauses it.
    if (!invulnerable || isAlways || (_invulnerableCouter -= engine::TheClock().delta) > 0) return;
    invulnerable = false;
    if (!_isFromAdd) return;
    // Emptied before the call, so it runs once, and a callback that adds new invulnerability keeps
    // its own action.
    if (const auto action = std::exchange(endAction, {})) action();
}
void Character::TriggerInvulnerable() {
    if (!invulnerable) BeginInvulnerable(invulnerableDuration);
}
void Character::AddInvulnerable(float time, const engine::Delegate<void()>& callback) {
    endAction = callback;
    _isFromAdd = true;
    BeginInvulnerable(time);
}

void Character::Shield(float time) {
    // Without a child of this name there is no invulnerability either.
    engine::Entity* shield = Owner().Find("imgShield");
    if (!shield) return;
    AddInvulnerable(time, {*shield, [shield] { shield->SetActive(false); }});
    shield->SetActive(true);
}

void Character::TellHp() const {
    EventCenter::Instance().EventTrigger<HpInfo>(E_EventType::E_Player_Hp_Change, {currentHp, maxHp});
}
void Character::Heal(int amount) {
    // Capped at the top: 90 plus 20 of 100 gives 100.
    currentHp = std::min(currentHp + amount, maxHp);
    TellHp();
}
void Character::Rebirth() {
    currentHp = maxHp;
    BeginInvulnerable(invulnerableDuration);
}

}  // namespace game::tabbyfray
