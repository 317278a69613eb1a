#include "game/safemode/vellotap/services/phone/AdjustManager.h"

#include "engine/scene/World.h"

namespace game::vellotap {

void AdjustManager::OnCreated() {
    static engine::PerRun<engine::Ref<AdjustManager>> instance;
    if (*instance) return engine::Destroy(Owner());
    *instance = this;
    engine::TheWorld().MakePersistent(Owner());
}

}  // namespace game::vellotap
