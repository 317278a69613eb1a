#pragma once
#include "game/safemode/tabbyfray/enemies/ThrowSkill.h"

namespace game::tabbyfray {

// Counts the bars from the start, and throws only while the hero is in its reach.
class EnemyThrowSkillHigh final : public ThrowSkill {
public:
    DESCRIBED(EnemyThrowSkillHigh)

private:
    bool MayCount() override { return true; }
    bool MayThrow() const override { return IsInReach(); }
};

}  // namespace game::tabbyfray
