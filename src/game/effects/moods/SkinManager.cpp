/*
 * Holds the one skin index that the tiles read back when the change event is raised; a second
 * manager destroys its own object.
 */
#include "game/effects/moods/SkinManager.h"

#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace game {
namespace {

const engine::PerRun<engine::Ref<SkinManager>> instance;

}  // namespace

SkinManager* SkinManager::Instance() { return instance->Get(); }

void SkinManager::OnCreated() {
    if (*instance) engine::Destroy(Owner());
    else *instance = this;
}

void SkinManager::ResetSkinCycle() {
    currentSkinIndex = 0;
    OnSkinChanged();
}

void SkinManager::OnMoodChange(const Message&) {
    if (!GetCurrentSkin()) return;
    // Wraps round: with three skins, index 2 is followed by 0.
    currentSkinIndex = (currentSkinIndex + 1) % static_cast<int>(skinSet->skins.size());
    OnSkinChanged();
}

}  // namespace game
