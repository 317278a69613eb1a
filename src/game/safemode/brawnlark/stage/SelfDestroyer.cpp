/*
 * Copies an object into the scene and destroys it once its time is over.
 */
#include "game/safemode/brawnlark/stage/SelfDestroyer.h"

#include "engine/scene/World.h"
#include "engine/time/Clock.h"

namespace game::brawnlark {

SelfDestroyer& SelfDestroyer::Spawn(engine::Vec3 position, engine::Quat rotation) const {
    // Copies the whole entity, so the prefab itself stays as it is.
    engine::Entity& copy = engine::Copy(Owner());
    copy.SetPosition(position);
    copy.SetRotation(rotation);
    return *copy.Get<SelfDestroyer>();
}
void SelfDestroyer::DestroySelf() { engine::Destroy(Owner()); }

void SelfDestroyer::OnEnabled() {
    timer = 0;
    isDestroyed = false;
}
void SelfDestroyer::OnFrame() {
    timer += engine::TheClock().delta;
    // The flag makes DestroySelf run once per enabling, even if an override keeps the object
    // alive.
    if (timer > time && !std::exchange(isDestroyed, true)) DestroySelf();
}

}  // namespace game::brawnlark
