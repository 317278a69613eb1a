#include "game/safemode/kit/effects/AutoPlay.h"

#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"

namespace game::safemode {

void AutoPlay::OnCreated() {
    if (particle) particle->Owner().SetActive(true);
}
void AutoPlay::OnEnabled() {
    if (particle) particle->Play();
}
void AutoPlay::OnDisabled() {
    if (particle) particle->Stop();
}

}  // namespace game::safemode
