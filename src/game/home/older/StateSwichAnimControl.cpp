#include "game/home/older/StateSwichAnimControl.h"

namespace game {
namespace {

struct SwitchTargets {
    MergeSceneType curent = MergeSceneType::NONE, before = MergeSceneType::NONE;
};

engine::PerRun<SwitchTargets> targets;

}  // namespace

engine::Ref<StateSwichAnimControl>& StateSwichAnimControl::Instance() {
    static engine::PerRun<engine::Ref<StateSwichAnimControl>> instance;
    return *instance;
}

MergeSceneType StateSwichAnimControl::currentSceneSwitchActive() { return targets->curent; }

MergeSceneType StateSwichAnimControl::beforeSceneSwichAvtive() { return targets->before; }

void StateSwichAnimControl::SetCurrentSceneSwitchActive(MergeSceneType type) {
    if (type != targets->curent) targets->before = std::exchange(targets->curent, type);
}

}  // namespace game
