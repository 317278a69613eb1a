#pragma once

namespace game {

// What the loading overlay looks like: on a component of its scene.
class ILoadingSceneState {
public:
    virtual ~ILoadingSceneState() = default;
    virtual void ShowLockScene() = 0;
    virtual void ShowLoadingScene() = 0;
};

}  // namespace game
