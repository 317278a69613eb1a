#include "game/safemode/tabbyfray/levels/TutorialMgr.h"

#include "engine/scene/Scenes.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

void TutorialMgr::OnEnabled() { Listen(engine::TheScenes().unloaded, {this, &TutorialMgr::OnSceneUnloaded}); }
void TutorialMgr::OnDisabled() { StopListening(); }

void TutorialMgr::StartTask(TutorialEventType eventType, int requiredCount, const engine::Delegate<void()>& onComplete,
                            const engine::Delegate<void(int, int)>& onTrigger) {
    EndTask();
    currentTask = std::make_shared<TutorialTask>(TutorialTask{eventType, requiredCount, 0, onComplete, onTrigger});
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_EventType::E_Rhythm_Trigger,
                                                               {this, &TutorialMgr::OnPlayerAction});
    ShowTutorialHint(eventType);
}
void TutorialMgr::EndTask() {
    if (!std::exchange(currentTask, nullptr)) return;
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_EventType::E_Rhythm_Trigger,
                                                                  {this, &TutorialMgr::OnPlayerAction});
}

void TutorialMgr::OnPlayerAction(E_RhythmToAction action) {
    if (!currentTask) return;
    const auto wanted =
        currentTask->eventType == TutorialEventType::Move ? E_RhythmToAction::Move : E_RhythmToAction::Atk;
    if (action != wanted) return;
    const std::shared_ptr<TutorialTask> task = currentTask;
    ++task->currentCount;
    if (task->onTrigger) task->onTrigger(task->currentCount, task->requiredCount);
    CheckTaskComplete();
}
void TutorialMgr::CheckTaskComplete() {
    if (currentTask && currentTask->currentCount >= currentTask->requiredCount) CompleteTask();
}
void TutorialMgr::CompleteTask() {
    const std::shared_ptr<TutorialTask> task = currentTask;
    EndTask();
    if (task && task->onComplete) task->onComplete();
}
void TutorialMgr::ShowTutorialHint(TutorialEventType eventType) {
    engine::Log(eventType == TutorialEventType::Move ? "practise: move" : "practise: attack");
}

}  // namespace game::tabbyfray
