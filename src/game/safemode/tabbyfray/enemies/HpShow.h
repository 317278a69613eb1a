#pragma once
#include "game/safemode/tabbyfray/enemies/IconRow.h"

namespace game::tabbyfray {

class Character;

// An enemy's hit points as hearts, from the first hit on.
class HpShow final : public IconRow {
public:
    bool needAutoDestroy = true;  // its object ends when it dies
    void OnGetDamage(engine::Ref<engine::Entity> attacker);
    void OnDie();
    DESCRIBED(HpShow, needAutoDestroy)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    engine::Ref<Character> _character;
};

}  // namespace game::tabbyfray
