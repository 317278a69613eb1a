#include "game/safemode/tabbyfray/attacks/AtkThrowMissie.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/space/Body.h"
#include "game/safemode/tabbyfray/attacks/ArrowProjectile.h"

namespace game::tabbyfray {

static float Around(float range) { return engine::TheRandom().Float(-range, range); }

void AtkThrowMissie::ApplySpecialAtk() { Start(Burst()); }

engine::Routine AtkThrowMissie::Burst() {
    canShoot = false;
    for (int i = 0; i < burstCount; ++i) {
        ThrowOne();
        co_await engine::Seconds(burstInterval);
    }
    co_await engine::Seconds(cooldown);
    canShoot = true;
}

void AtkThrowMissie::ThrowOne() {
    if (!target || !projectilePrefab) return;
    const engine::Vec3 start = startP ? startP->Position() : Owner().Position();
    engine::Vec3 aim = target->Position();
    if (applyRandomOffset) {
        aim.x += Around(horizontalOffsetRange);
        aim.y += Around(verticalOffsetRange);
    }
    if (const float peak = std::max(start.y, aim.y); maxHeight < peak) {
        maxHeight = peak + 2;
        engine::Log(engine::Format("最大高度调整至: {0}", maxHeight));
    }
    engine::Entity& thrown = engine::Copy(*projectilePrefab);
    thrown.SetPosition(start);
    if (auto* arrow = thrown.Get<ArrowProjectile>()) arrow->targetPosition = aim;
    if (!thrown.Get<engine::Body>()) thrown.Add<engine::Body>().still = true;  // ArrowProjectile moves it, not physics
    if (burstCount > 1) thrown.SetPosition(start + engine::Vec3(Around(0.2f), Around(0.1f), 0));
}

}  // namespace game::tabbyfray
