#pragma once
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/time/Task.h"

namespace engine {

// Waits for a task, but no longer than so many seconds. It goes on in any case.
//
//     co_await DoneWithin(4, answer);
//     Show(answer.Done() ? answer.Result() : copy);
template <class T>
auto DoneWithin(double seconds, const Task<T>& task) {
    return Until(
        [task, until = TheClock().unscaledTime + seconds] { return task.Done() || TheClock().unscaledTime >= until; });
}

}  // namespace engine
