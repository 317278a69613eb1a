#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::safemode {
namespace {
engine::PerRun<engine::Ref<SafeModePoolSystem>> instance;
}

SafeModePoolSystem* SafeModePoolSystem::Instance() { return instance->Get(); }
void SafeModePoolSystem::OnCreated() { *instance = this; }

}  // namespace game::safemode
