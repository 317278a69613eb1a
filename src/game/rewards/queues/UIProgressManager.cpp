/*
 * Runs queued steps one after another and lets each decide whether the next may follow.
 * ExecuteAllUIProgress sorts a copy of the steps and hands it to Run, which waits for each answer;
 * TaskUIProgress turns a task into such an answer, and ShowPopupAndWait is a task that lasts as
 * long as a popup. A change of scene ends the waiting and the queue. isProgressing_ keeps two runs
 * from overlapping.
 */
#include "game/rewards/queues/UIProgressManager.h"

#include "game/app/SceneManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/result/ResultNews.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {
namespace {

// Calls back once the task ends. A cancelled or failed task counts as true, so one broken step
// does not hold up the rest.
engine::Task<> Answer(engine::Task<bool> step, IUIProgress::Continuation continueCallback) {
    bool goesOn = true;
    try {
        goesOn = co_await step;
    } catch (const engine::Cancelled&) {
    } catch (const std::exception& error) { LogV2::LogException(error); }
    continueCallback(goesOn);
}

// A covered popup is still in the history; a closed one is no longer, but may be on its way out.
bool IsOpen(const std::string& name) {
    // Without a root or a popup layer, nothing can be open.
    const SVManager* popups = SV_Root::Known() ? SV_Root::Known()->ManagerOf(TypeView::POPUP) : nullptr;
    if (!popups) return false;
    const SVView* view = popups->GetView(name);
    return Contains(popups->svview_stack, name, &SVHistory::stateName) || (view && view->isClosing);
}

}  // namespace

void TaskUIProgress::OnProgress(Continuation continueCallback) { Answer(run_(), std::move(continueCallback)); }

// Answers false when the scene changes before the popup is loaded or when the popup is refused,
// and true once it has gone.
engine::Task<bool> ShowPopupAndWait(PopupID popup, engine::Any data, int priority) {
    const std::string name(InfoPrefabs::NameOf(popup));
    const auto hasLeft = [scene = SceneManager::CurrentScene()] { return SceneManager::CurrentScene() != scene; };
    while (IsSongStarting() && !hasLeft()) co_await engine::NextFrame();
    if (hasLeft()) co_return false;
    const auto request = SV_Root::Instance().LoadPopup(popup, std::move(data), true, priority);
    while (!request.Done() && !hasLeft()) co_await engine::NextFrame();
    // A request not done here means that the loop above ended because the scene was left.
    if (!request.Done() || request.Result() == PopupAnswer::Refused) co_return false;
    while (IsOpen(name) && !hasLeft()) co_await engine::NextFrame();
    // Also reached when the scene changed while the popup was open; Run makes its own check of the
    // scene.
    co_return true;
}

void UIProgressManager::RemoveUIProgress(const Step& step) {
    // Removes the first equal step; one that is not there is ignored.
    if (const auto found = std::ranges::find(steps_, step); found != steps_.end()) steps_.erase(found);
}

void UIProgressManager::ExecuteAllUIProgress(IUIProgress::Continuation onComplete) {
    // A call during a run is dropped together with its onComplete.
    if (std::exchange(isProgressing_, true)) return;
    // The copy lets steps be added or removed during the run without disturbing it. Equal orders
    // keep their sequence: orders 2, 1, 2 run as 1, the first 2, the second 2.
    std::vector<Step> snapshot = steps_;
    std::ranges::stable_sort(snapshot, {}, [](const Step& step) { return step->Order(); });
    Run(std::move(snapshot), std::move(onComplete));
}

engine::Task<> UIProgressManager::Run(std::vector<Step> steps, IUIProgress::Continuation onComplete) {
    const auto isThere = [scene = SceneManager::CurrentScene()] {
        return SceneManager::CurrentScene() == scene && !SceneManager::IsLeaving();
    };
    co_await ResultNews::UntilTold();
    // Checked after the wait for the news, during which the scene may have changed.
    bool goesOn = isThere();
    for (auto step = steps.begin(); goesOn && step != steps.end(); ++step) {
        const engine::TaskSource<bool> answer;  // only a step's first word counts
        try {
            (*step)->OnProgress([answer](bool word) { answer.Complete(word); });
        } catch (const std::exception& error) {
            // A step that throws before it has answered counts as done, and the queue goes on.
            LogV2::LogException(error);
            answer.Complete(true);
        }
        // The scene is checked after the answer has come, as the step may have taken long or
        // changed it.
        goesOn = co_await answer.Task() && isThere();
    }
    if (onComplete) onComplete(goesOn);
    // Cleared after onComplete, so a new run asked for from within it is dropped as well.
    isProgressing_ = false;
}

void RuntimeData::OnHomeFocus(bool hasFocus) {
    // The listeners come first, so steps they add are still in the copy that the run takes.
    for (const auto& listener : ApplicationFocusHomeScreenListeners) listener->OnAppFocus(hasFocus);
    HomeFocusFromBackgroundProgress.ExecuteAllUIProgress();
}

}  // namespace game
