#include "game/app/LoadingSceneState.h"

#include "engine/time/Clock.h"
#include "game/app/SceneManager.h"

namespace game {

void LoadingSceneState::ShowLockScene() {
    Show(true);
    SceneManager::Instance().blockBackBtn = true;
}

void LoadingSceneState::Show(bool isLock) const {
    if (lockBackground) lockBackground->SetActive(isLock);
    if (loadingBackground) loadingBackground->SetActive(!isLock);
    if (spinner) spinner->SetActive(!isLock);
}

void LoadingSceneState::OnFrame() {
    if (!spinner) return;
    const float turned = 360 * turnsPerSecond * engine::TheClock().unscaledDelta;
    spinner->SetLocalAngles(spinner->LocalAngles() - engine::Vec3(0, 0, turned));
}

}  // namespace game
