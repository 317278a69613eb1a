#pragma once
#include "game/kit/signals/Listening.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

struct TutorialStep {
    std::string stepName;
    int requiredSuccessCount = 0, currentSuccessCount = 0;
    bool IsCompleted() const { return currentSuccessCount >= requiredSuccessCount; }
    void ResetCount() { currentSuccessCount = 0; }
};

// Lets the player practise a command a few times. It ends with the scene.
class TutorialMgr final : public SingletonAutoMono<TutorialMgr>, protected Listening {
public:
    enum class TutorialEventType : std::int32_t { Move, Attack };
    struct TutorialTask {
        TutorialEventType eventType;
        int requiredCount, currentCount = 0;
        engine::Delegate<void()> onComplete;
        engine::Delegate<void(int, int)> onTrigger;  // how often so far, and how often in all
    };
    void StartTask(TutorialEventType eventType, int requiredCount, const engine::Delegate<void()>& onComplete,
                   const engine::Delegate<void(int, int)>& onTrigger);
    void OnPlayerAction(E_RhythmToAction action);
    void CheckTaskComplete();
    void CompleteTask();
    static void ShowTutorialHint(TutorialEventType eventType);
    void HideTutorialHint() {}
    DESCRIBED(TutorialMgr)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSceneUnloaded(const std::string&) { EndTask(); }
    void EndTask();
    std::shared_ptr<TutorialTask> currentTask;
};

}  // namespace game::tabbyfray
