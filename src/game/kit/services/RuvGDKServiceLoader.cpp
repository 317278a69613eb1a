#include "game/kit/services/RuvGDKServiceLoader.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/StartUp.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<RuvGDKServiceLoader>> instance;

void StartServices() {
    if (*instance) (*instance)->InitializeServices();
}
AT_LOAD(engine::AtStart(engine::StartPhase::AfterFirstScene, &StartServices));

}  // namespace

RuvGDKServiceLoader* RuvGDKServiceLoader::Instance() { return instance->Get(); }

void RuvGDKServiceLoader::OnEnabled() { *instance = this; }

// One that fails does not keep the others from starting.
void RuvGDKServiceLoader::InitializeServices() {
    for (const engine::Ref<RuvGDKServiceSO>& asset : services) {
        if (!asset) continue;
        try {
            asset->Initialize();
        } catch (const std::exception& e) { engine::LogError(asset->Path() + " did not start: " + e.what()); }
    }
}

void RuvGDKServiceLoader::OnDisabled() {
    for (const engine::Ref<RuvGDKServiceSO>& asset : services) {
        if (asset) asset->Release();
    }
}

}  // namespace game
