#pragma once

namespace game::tabbyfray {

// The hero's special attack: a few things thrown in arches, one shortly after the other.
class AtkThrowMissie final : public engine::Component {
public:
    engine::Ref<engine::Entity> projectilePrefab, startP, target;
    float maxHeight = 5;
    int burstCount = 3;
    float burstInterval = 0.2f, cooldown = 1;
    float horizontalOffsetRange = 1, verticalOffsetRange = 0.5f;
    bool applyRandomOffset = true;
    bool canShoot = true;  // no burst is under way
    void ApplySpecialAtk();
    DESCRIBED(AtkThrowMissie, projectilePrefab, startP, target, maxHeight, burstCount, burstInterval, cooldown,
              horizontalOffsetRange, verticalOffsetRange, applyRandomOffset)

private:
    engine::Routine Burst();
    void ThrowOne();
};

}  // namespace game::tabbyfray
