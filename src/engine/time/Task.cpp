#include "engine/time/Task.h"

#include "engine/base/Log.h"

namespace engine {

TaskState::~TaskState() {
    if (!error_ || seen_) return;
    try {
        std::rethrow_exception(error_);
    } catch (const Cancelled&) {
    } catch (...) {
        LogError("a task that nobody awaited ended by an error" + PlaceOf(where_) + ": " + WhatOf(error_));
    }
}
void TaskState::Check() const {
    if (!done_) throw std::logic_error("a task was asked for its result before its end");
    seen_ = true;
    if (error_) std::rethrow_exception(error_);
}
void TaskState::Then(std::function<void()> action) {
    if (done_) action();
    else then_.push_back(std::move(action));
}
void TaskState::Finish(std::exception_ptr error, const std::source_location& where) {
    done_ = true;
    error_ = std::move(error);
    where_ = where;
    if (TheRoutines().Closed()) return then_.clear();  // what would follow needs a run that goes on
    for (const auto& action : std::exchange(then_, {})) {
        try {
            action();
        } catch (...) { LogError("what follows a task failed: " + WhatOf(std::current_exception())); }
    }
}

Gathering::Gathering(std::size_t count) : state_(std::make_shared<State>(State{count, {}})) {
    if (count == 0) state_->done.Complete();
}
void Gathering::State::OneEnded(const std::exception_ptr& error) {
    if (error) done.Fail(error);
    else if (--left == 0) done.Complete();
}

}  // namespace engine
