#pragma once
#include "game/safemode/tabbyfray/enemies/ThrowSkill.h"

namespace game::tabbyfray {

// Begins when the hero comes into its reach, and then goes on.
class EnemyThrowSkill final : public ThrowSkill {
public:
    DESCRIBED(EnemyThrowSkill)

private:
    bool MayCount() override;
    bool MayThrow() const override { return true; }
    bool isActive = false;
};

}  // namespace game::tabbyfray
