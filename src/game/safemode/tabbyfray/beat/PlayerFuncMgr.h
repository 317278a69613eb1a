#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// What the hero may do; the levels teach him one thing after the other.
class PlayerFuncMgr : public BaseManager<PlayerFuncMgr> {
public:
    bool CanMove = false, CanAttack = true, CanSpecialAtk = false, CanShield = false, CanRain = false;
    // All but CanSpecialAtk.
    void OpenOrCloseAllFunc(bool isOpen) { CanMove = CanAttack = CanShield = CanRain = isOpen; }
};

}  // namespace game::tabbyfray
