#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// Takes the cat game from scene to scene, and tells how far it is as E_SceneLoadChange.
class SceneMgr : public BaseManager<SceneMgr> {
public:
    using CallBack = engine::Delegate<void()>;  // called once the new scene is there
    void LoadScene(const std::string& name, const CallBack& callBack = {}) { LoadSceneAsyn(name, callBack, 0); }
    void LoadSceneAsyn(const std::string& name, const CallBack& callBack, float minLoadTime);
    static void TellProgress(float progress);  // at 1 the loading panel hides itself

private:
    static engine::Routine ReallyLoadSceneAsync(std::string name, CallBack callBack, float minLoadTime);
};

}  // namespace game::tabbyfray
