#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::safemode {
namespace {
engine::PerRun<engine::Ref<SafeModePoolSystem>> pools;
}

SafeModePoolSystem* SafeModePoolSystem::Instance() { return pools->Get(); }
void SafeModePoolSystem::OnCreated() { *pools = this; }

}  // namespace game::safemode
