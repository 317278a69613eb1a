/*
 * Keeps one manager for each run: the first to be created registers itself, and a later one
 * destroys its own entity.
 */
#include "game/safemode/merrowin/MerrowinGameManager.h"

#include "engine/scene/World.h"

namespace game::merrowin {
namespace {
engine::PerRun<engine::Ref<MerrowinGameManager>> instance;
}

MerrowinGameManager* MerrowinGameManager::Instance() { return instance->Get(); }

void MerrowinGameManager::OnCreated() {
    if (Instance()) return engine::Destroy(Owner());
    *instance = this;
}

}  // namespace game::merrowin
