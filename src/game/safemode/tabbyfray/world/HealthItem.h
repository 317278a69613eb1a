#pragma once
#include "game/safemode/tabbyfray/world/ItemBase.h"

namespace game::tabbyfray {

// A bottle of milk. In chapter 2 it comes along with the foes.
class HealthItem final : public ItemBase {
public:
    int healAmount = 20;
    void ApplyEffect() override;
    void MoveInit(float speed);  // starts moving to the left at this speed
    DESCRIBED(HealthItem, healAmount)

private:
    void OnFrame() override;
    float _moveSpeed = 5;
    bool _canMove = false;
};

}  // namespace game::tabbyfray
