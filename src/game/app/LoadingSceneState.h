#pragma once
#include "engine/scene/Component.h"
#include "game/app/stack/ILoadingSceneState.h"

namespace game {

// The two looks of the loading overlay: something turns while the game is busy, or nothing is seen but the lock.
class LoadingSceneState : public engine::Component, public ILoadingSceneState {
public:
    engine::Ref<engine::Entity> lockBackground, loadingBackground, spinner;
    float turnsPerSecond = 0.8f;
    void ShowLockScene() override;
    void ShowLoadingScene() override { Show(false); }
    DESCRIBED(LoadingSceneState, lockBackground, loadingBackground, spinner, turnsPerSecond)

private:
    void OnFrame() override;
    void Show(bool isLock) const;
};

}  // namespace game
