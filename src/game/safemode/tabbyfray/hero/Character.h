#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class Attack;

// The hit points of whoever fights, and the time after a hit in which nothing hurts.
class Character final : public engine::Component {
public:
    using Attacker = engine::Ref<engine::Entity>;
    int maxHp = 100, currentHp = 100;
    float invulnerableDuration = 0;  // seconds after a hit, and after a rebirth
    bool invulnerable = false;
    bool isAlways = false;                // invulnerable until it is switched off
    int curStepNum = 0;                   // the step of the hero's way at which it stands
    bool notFullHp = false;               // begins with `currentHp` and not with `maxHp`
    engine::Event<Attacker> OnGetDamage;  // raised for damage that does not kill
    engine::Event<> OnDie;

    void GetDamage(const Attack& attacker);
    void GetDamage(int dmg, const Attacker& attacker);  // does nothing once the character is dead
    void TriggerInvulnerable();
    // Replaces what is left. `callback` is called once it has run out.
    void AddInvulnerable(float time, const engine::Delegate<void()>& callback);
    void Shield(float time);  // AddInvulnerable with the figure's shield shown
    void SetAlways(bool isInvulnerable) { isAlways = invulnerable = isInvulnerable; }
    void TellHp() const;  // to the bar that shows the hero's
    void Heal(int amount);
    void ShowHealEffect() {}
    void Rebirth();
    DESCRIBED(Character, maxHp, currentHp, invulnerableDuration, invulnerable, isAlways, curStepNum, notFullHp)

private:
    void OnCreated() override;
    void OnFrame() override;
    void BeginInvulnerable(float time);
    float _invulnerableCouter = 0;
    bool _isFromAdd = false;
    engine::Delegate<void()> endAction;
};

}  // namespace game::tabbyfray
