#include "game/liveops/lavaquest/stage/LavaQuestRoot.h"

#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

// The other screens make room for the lake's pictures.
void LavaQuestRoot::OnSet(const engine::Any& data) {
    SSController::OnSet(data);
    if (SSSceneManager* stack = SSSceneManager::Instance()) stack->DestroyInactiveScenes({Owner().name});
}

void LavaQuestRoot::OnFirstFrame() {
    SSController::OnFirstFrame();
    SpawnAsync();
}

// A lake that cannot be shown is left at once.
engine::Task<> LavaQuestRoot::SpawnAsync() {
    auto* quest = _resolver ? _resolver->TryResolve<LavaQuestService>() : nullptr;
    engine::Ref<LavaQuestScreenController> lake;
    if (quest) {
        lake = co_await quest->LoadAndInstantiateComponentAsync<LavaQuestScreenController>(
            LavaQuestPath, Owner(), _timeoutSeconds, "", LifeToken());
    }
    if (_logSpawnResult && lake) LogV2::Log("[LavaQuestRoot] Spawn success: " + lake->Owner().name);
    if (lake) co_return;
    LogV2::LogWarning("[LavaQuestRoot] Spawn failed.");
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

void LavaQuestRoot::OnKeyBack() {
    if (LavaQuestScreenController* lake = LavaQuestScreenController::Instance()) lake->OnKeyBack();
}

}  // namespace game
