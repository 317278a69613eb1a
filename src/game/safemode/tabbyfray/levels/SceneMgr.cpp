#include "game/safemode/tabbyfray/levels/SceneMgr.h"

#include "engine/base/text/Format.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/MonoMgr.h"

namespace game::tabbyfray {

void SceneMgr::TellProgress(float progress) {
    EventCenter::Instance().EventTrigger<float>(E_EventType::E_SceneLoadChange, progress);
}

void SceneMgr::LoadSceneAsyn(const std::string& name, const CallBack& callBack, float minLoadTime) {
    MonoMgr::Instance().Start(ReallyLoadSceneAsync(name, callBack, minLoadTime));
}

engine::Routine SceneMgr::ReallyLoadSceneAsync(std::string name, CallBack callBack, float minLoadTime) {
    engine::Log(engine::Format("[SceneMgr] ---> ReallyLoadSceneAsync START | SceneName: '{0}' | MinLoadTime: {1}", name,
                               minLoadTime));
    const double start = engine::TheClock().time;
    const engine::Task<bool> load = safemode::SafeModeSceneManager::LoadSafeModeScene(name);
    for (float elapsed = 0; !load.Done() || elapsed < minLoadTime;) {
        elapsed = static_cast<float>(engine::TheClock().time - start);
        TellProgress(load.Done() ? 1 : std::clamp(elapsed / std::max(minLoadTime, 0.1f), 0.0f, 1.0f) * 0.9f);
        co_await engine::NextFrame();
    }
    engine::Log("[SceneMgr] ---> ReallyLoadSceneAsync END | SceneName: '" + name + "'");
    TellProgress(1);
    if (callBack) callBack();
}

}  // namespace game::tabbyfray
