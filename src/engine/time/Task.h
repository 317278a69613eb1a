#pragma once
// A coroutine with a result. It begins at once, goes on when nobody holds it, and may be awaited by many, also after
// its end. Its error goes to those who await it, and to the log only when nobody did.
//
//     Task<int> Shop::Price(std::string item, CancelToken token) { ... co_return 3; }
//     const int price = co_await Price("hat", token);
//
// A task of a component ends when that is destroyed; one that takes a CancelToken ends by it. Those who still await it
// then get Cancelled.
#include "engine/time/CancelToken.h"
#include "engine/time/Routine.h"

namespace engine {

class TaskState {
public:
    TaskState() = default;
    TaskState(const TaskState&) = delete;
    TaskState& operator=(const TaskState&) = delete;
    ~TaskState();
    bool Done() const { return done_; }
    const std::exception_ptr& Error() const {
        seen_ = true;
        return error_;
    }
    bool Failed() const { return done_ && error_; }
    void Check() const;  // throws its error
    void Then(std::function<void()> action);
    void Finish(std::exception_ptr error = nullptr, const std::source_location& where = {});

private:
    bool done_ = false;
    mutable bool seen_ = false;  // somebody knows of the error
    std::exception_ptr error_;
    std::source_location where_;
    std::vector<std::function<void()>> then_;
};
template <class T>
struct TaskResult : TaskState {
    std::optional<T> value;
};
template <>
struct TaskResult<void> : TaskState {};

template <class T = void>
class Task {
public:
    struct promise_type;
    Task() = default;
    explicit Task(std::shared_ptr<TaskResult<T>> result) : result_(std::move(result)) {}

    explicit operator bool() const { return result_ != nullptr; }
    bool Done() const { return result_->Done(); }
    bool Failed() const { return result_->Failed(); }
    // What it returned, or its error thrown. What cannot be copied goes to the first who asks.
    T Result() const {
        result_->Check();
        if constexpr (std::is_void_v<T>) return;
        else if constexpr (std::is_copy_constructible_v<T>) return *result_->value;
        else return std::move(*result_->value);
    }
    // Null when it has none, or is not over yet. Who asks knows of it: it is not logged then.
    std::exception_ptr Error() const { return result_->Error(); }
    // Runs at once when it ends, or now when it has.
    void Then(std::function<void()> action) const { result_->Then(std::move(action)); }

private:
    std::shared_ptr<TaskResult<T>> result_;
};

// The other end of a task that is no coroutine: completed by whoever learns the result. Only the first word counts.
template <class T = void>
class TaskSource {
public:
    engine::Task<T> Task() const { return engine::Task<T>(result_); }
    bool Done() const { return result_->Done(); }
    template <class... V>
    void Complete(V&&... value) const {
        if (Done()) return;
        const auto keep = result_;
        if constexpr (!std::is_void_v<T>) keep->value.emplace(std::forward<V>(value)...);
        keep->Finish();
    }
    void Fail(std::exception_ptr error) const {
        const auto keep = result_;
        if (!Done()) keep->Finish(std::move(error));
    }
    void Cancel() const { Fail(std::make_exception_ptr(Cancelled())); }

private:
    std::shared_ptr<TaskResult<T>> result_ = std::make_shared<TaskResult<T>>();
};

template <class T>
class TaskWait {
public:
    TaskWait(Coroutine* me, Task<T> task) : me_(me), task_(std::move(task)) {}
    bool await_ready() const noexcept { return !me_->Ending() && (task_.Done() || me_->ThrowsNow()); }
    void await_suspend(std::coroutine_handle<>) const {
        me_->Suspend({For::Task});
        task_.Then(me_->WakerOfThisWait());
    }
    T await_resume() const {
        me_->Resumed();
        return task_.Result();
    }

private:
    Coroutine* me_;
    Task<T> task_;
};

// --- the coroutine
template <class T>
struct TaskReturns : Coroutine {
    std::shared_ptr<TaskResult<T>> result = std::make_shared<TaskResult<T>>();
    bool returned = false;
    template <class V>
    void return_value(V&& value) {
        result->value.emplace(std::forward<V>(value));
        returned = true;
    }
};
template <>
struct TaskReturns<void> : Coroutine {
    std::shared_ptr<TaskResult<void>> result = std::make_shared<TaskResult<void>>();
    bool returned = false;
    void return_void() { returned = true; }
};
template <class T>
struct Task<T>::promise_type : TaskReturns<T> {
    promise_type() { this->logsItsError = false; }
    template <class First, class... Rest>
    explicit promise_type(First& first, Rest&... rest) : promise_type() {
        if constexpr (requires { first.Runs(); }) owner_ = &first.Runs();
        Consider(first);
        (Consider(rest), ...);
    }
    ~promise_type() {
        if (!this->returned && !this->error) this->error = std::make_exception_ptr(Cancelled());
        this->result->Finish(std::move(this->error), this->where);
    }
    Task get_return_object() {
        this->self = std::coroutine_handle<promise_type>::from_promise(*this);
        return Task(this->result);
    }
    struct Begin {
        promise_type* me;
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) const {  // may be over, and this gone, when Start returns
            TheRoutines().Start(me, me->owner_, me->owner_ ? RoutineLife::WhileAlive : RoutineLife::Free, me->token_);
        }
        void await_resume() const noexcept {}
    };
    Begin initial_suspend() noexcept { return {this}; }

private:
    template <class P>
    void Consider(P& parameter) {
        if constexpr (std::is_same_v<std::remove_const_t<P>, CancelToken>) token_ = &parameter;
    }
    RunList* owner_ = nullptr;
    const CancelToken* token_ = nullptr;
};

// --- several at once: the first error wins, the others run on
class Gathering {
public:
    explicit Gathering(std::size_t count);
    template <class T>
    void Add(const Task<T>& task) {
        task.Then([state = state_, task] { state->OneEnded(task.Error()); });
    }
    Task<> Done() const { return state_->done.Task(); }

private:
    struct State {
        std::size_t left;
        TaskSource<> done;
        void OneEnded(const std::exception_ptr& error);
    };
    std::shared_ptr<State> state_;
};
template <class T>
Task<> AllOf(const std::vector<Task<T>>& tasks) {
    Gathering all(tasks.size());
    for (const Task<T>& task : tasks) all.Add(task);
    return all.Done();
}
inline Task<> WhenAll(std::vector<Task<>> tasks) { return AllOf(tasks); }
template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
    co_await AllOf(tasks);
    std::vector<T> results;
    for (const Task<T>& task : tasks) results.push_back(task.Result());
    co_return results;
}
template <std::same_as<Task<>>... T>
    requires(sizeof...(T) > 1)
Task<> WhenAll(T... tasks) {
    return AllOf(std::vector<Task<>>{std::move(tasks)...});
}
template <class... T>
    requires(sizeof...(T) > 1 && !(std::is_void_v<T> || ...))
Task<std::tuple<T...>> WhenAll(Task<T>... tasks) {
    Gathering all(sizeof...(T));
    (all.Add(tasks), ...);
    co_await all.Done();
    co_return std::tuple<T...>(tasks.Result()...);
}
// The place of the first that ends, in whatever way; the others run on.
template <class T>
Task<std::size_t> WhenAny(const std::vector<Task<T>>& tasks) {
    TaskSource<std::size_t> first;
    for (std::size_t i = 0; i < tasks.size(); ++i) {
        tasks[i].Then([first, i] { first.Complete(i); });
    }
    return first.Task();
}

}  // namespace engine

template <class T, class... Parameters>
struct std::coroutine_traits<engine::Task<T>, Parameters...> : engine::CoroutineTraits<engine::Task<T>, Parameters...> {
};
