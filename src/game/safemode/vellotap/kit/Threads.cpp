/*
 * Passes actions to the main thread, with or without waiting for them; an empty action throws
 * before anything is queued.
 */
#include "game/safemode/vellotap/kit/Threads.h"

#include <future>

namespace game::vellotap {

static void Need(const std::function<void()>& action) {
    if (!action) throw std::invalid_argument("action");
}

void SyncContext::executeSyncAction(const std::function<void()>& action) {
    Need(action);
    // Waiting here would block the very thread that has to run the queued task.
    if (engine::MainQueue::OnMainThread()) return action();
    std::packaged_task<void()> task(action);
    std::future<void> done = task.get_future();
    engine::TheMainQueue().Post([&task] { task(); });
    done.get();
}
void SyncContext::executeAsyncAction(std::function<void()> action) {
    Need(action);
    engine::TheMainQueue().Post(std::move(action));
}

}  // namespace game::vellotap
