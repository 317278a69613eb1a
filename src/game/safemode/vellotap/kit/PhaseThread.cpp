/*
 * Collects work in three queues and runs each when the engine calls the matching phase of the
 * component. The queues are globals of this file, not members, so work can be handed in before a
 * component exists and waits for one. A routine goes through the frame queue as well, and so
 * starts there and not on the thread that handed it in.
 */
#include "game/safemode/vellotap/kit/PhaseThread.h"

namespace game::vellotap {
namespace {

class Phase {
public:
    void Add(PhaseThread::Action action) {
        // An empty action fails here, at the caller, rather than later in Run.
        if (!action) throw std::invalid_argument("action");
        const std::scoped_lock guard(lock_);
        actions_.push_back(std::move(action));
    }
    void Run() {
        std::vector<PhaseThread::Action> now;
        {
            const std::scoped_lock guard(lock_);
            // The list is swapped out under the lock and run without it, so an action may add more
            // work without locking itself out.
            now.swap(actions_);
        }
        for (const PhaseThread::Action& action : now) action();
    }

private:
    std::mutex lock_;
    std::vector<PhaseThread::Action> actions_;
};
Phase frame, lateFrame, fixedStep;

}  // namespace

void PhaseThread::executeInUpdate(Action action) { frame.Add(std::move(action)); }
void PhaseThread::executeInLateUpdate(Action action) { lateFrame.Add(std::move(action)); }
void PhaseThread::executeInFixedUpdate(Action action) { fixedStep.Add(std::move(action)); }
void PhaseThread::executeCoroutine(std::function<engine::Routine()> routine) {
    executeInUpdate([routine = std::move(routine)] {
        // Add cannot notice an empty routine, because the lambda around it is not empty; it shows
        // when the frame queue runs.
        if (!routine) throw std::invalid_argument("routine is null");
        // With no registered component the routine is dropped, not kept for later.
        if (instance()) instance()->Start(routine());
    });
}

void PhaseThread::OnFrame() { frame.Run(); }
void PhaseThread::OnLateFrame() { lateFrame.Run(); }
void PhaseThread::OnFixedStep() { fixedStep.Run(); }

}  // namespace game::vellotap
