/*
 * Supplies what a screen does unless it overrides it: back and close go through SceneManager, and
 * OnEnableFS is held back until the first frame.
 */
#include "game/app/stack/SSController.h"

#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

void SSController::OnFirstFrame() {
    if (!SSSceneManager::Instance()) OnStartWithoutSceneManager();
    OnEnableFS();
    IsStarted = true;
}
void SSController::OnEnabled() {
    // Before the first frame OnFirstFrame makes this call itself; otherwise it would come twice.
    if (IsStarted) OnEnableFS();
}

void SSController::OnKeyBack() { SceneManager::KeyBackCall(); }
void SSController::OnClose() {
    if (IsClosing) return;  // a second tap would close what lies below
    SSSceneManager* stack = SSSceneManager::Instance();
    // Stays false if something else closes next, so a later tap still counts.
    IsClosing = stack && stack->NextToClose() == this;
    SceneManager::CloseScene();
}
void SSController::OnBackScene() {
    const Scenes before = SceneManager::Instance().BeforeScene;
    const bool showsTabs = before == Scenes::MergeSceneUI_1 || before == Scenes::MergeSceneUI_2;
    SceneManager::OpenScene(before, showsTabs ? engine::Any(MergeSceneType::SOCIAL) : engine::Any());
}

}  // namespace game
