#pragma once
// Coroutines on the main thread. They run at once to their first wait and are resumed in the order they were started.
//
//     Routine Hud::Blink(int times) {
//         while (times-- > 0) {
//             co_await Seconds(0.2);
//             co_await Until([this] { return ready; });
//             co_await Fade();          // another routine, a started one, or a task
//         }
//     }
//     Start(Blink(3));                  // ends when the component is switched off; StartStep when it is destroyed
#include "engine/base/Prelude.h"

namespace engine {

class CancelToken;
class Routines;
struct Run;
template <class T>
class Task;
template <class T>
class TaskWait;

enum class For : std::uint8_t { Nothing, Frame, EndOfFrame, FixedStep, Scaled, Unscaled, Real, Condition, Run, Task };

struct Wait {
    For what = For::Frame;
    double until = 0;  // seconds to wait, then the time to wake
    bool (*test)(void*) = nullptr;
    void* state = nullptr;
    std::uint64_t id = 0;
};
inline Wait NextFrame() { return {For::Frame}; }
inline Wait EndOfFrame() { return {For::EndOfFrame}; }
inline Wait NextStep() { return {For::FixedStep}; }
inline Wait Seconds(double s) { return {For::Scaled, s}; }
inline Wait UnscaledSeconds(double s) { return {For::Unscaled, s}; }
inline Wait RealSeconds(double s) { return {For::Real, s}; }  // goes on while the application is paused

// Names a started routine; stays valid to ask about and to end after the routine is over.
struct Started {
    Run* run = nullptr;
    std::uint64_t id = 0;
    bool Done() const;
    void End() const;
};

template <class F>
struct UntilWait {
    F test;
};
template <class F>
UntilWait<F> Until(F test) {
    return {std::move(test)};
}

// From here on this task ends by the token, and no longer by the one it was given.
struct EndByWait {
    const CancelToken& token;
};
inline EndByWait EndBy(const CancelToken& token) { return {token}; }

// Thrown by the wait of a task whose token was cancelled, and to those who await a task that was ended from outside.
struct Cancelled : std::runtime_error {
    Cancelled();
};

// How long a started routine may run. The first two end with their component, the last one by its token.
enum class RoutineLife : std::uint8_t { WhileActive, WhileAlive, Free };

// The runs of one component.
struct RunList {
    Run* first = nullptr;
    bool closed = false;  // none is started any more
    explicit operator bool() const { return first != nullptr; }
};

// Wakes a run from one certain wait, and does nothing when it is no longer in it.
struct Waker {
    Run* run = nullptr;
    std::uint64_t id = 0;
    std::uint32_t wait = 0;
    void operator()() const;
};

// What routines and tasks have in common.
struct Coroutine {
    Run* run = nullptr;
    std::coroutine_handle<> self;
    Coroutine* caller = nullptr;  // the one that awaits it as a part of the same run
    std::exception_ptr error;
    std::source_location where;  // of the last wait
    bool logsItsError = true;    // as nobody else will learn of it

    struct Sleep {
        Coroutine* me;
        Wait wait;
        bool await_ready() const noexcept { return me->ThrowsNow(); }
        void await_suspend(std::coroutine_handle<>) const { me->Suspend(wait); }
        void await_resume() const { me->Resumed(); }
    };
    template <class F>
    struct SleepUntil {
        Coroutine* me;
        F test;
        std::exception_ptr failure = nullptr;
        bool await_ready() const noexcept { return me->ThrowsNow(); }
        void await_suspend(std::coroutine_handle<>) {
            me->Suspend({For::Condition, 0, [](void* self) { return static_cast<SleepUntil*>(self)->Test(); }, this});
        }
        void await_resume() const {
            me->Resumed();
            if (failure) std::rethrow_exception(failure);
        }
        bool Test() {
            try {
                return static_cast<bool>(test());
            } catch (...) {
                failure = std::current_exception();
                return true;
            }
        }
    };
    struct Rebound {
        Coroutine* me;
        bool await_ready() const noexcept { return !me->Ending(); }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const { me->Resumed(); }
    };
    struct Nested {
        Coroutine *me, *child;
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<>) const;
        void await_resume() const {
            if (child->error) std::rethrow_exception(child->error);
        }
    };
    struct Final {
        Coroutine* me;
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<>) const noexcept;
        void await_resume() const noexcept {}
    };

    Final final_suspend() noexcept { return {this}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }

    using At = std::source_location;
    Sleep await_transform(Wait wait, At at = At::current()) {
        where = at;
        return {this, wait};
    }
    Sleep await_transform(Started other, At at = At::current()) {
        where = at;
        return {this, {For::Run, 0, nullptr, other.run, other.id}};
    }
    template <class F>
    SleepUntil<F> await_transform(UntilWait<F> wait, At at = At::current()) {
        where = at;
        return {this, std::move(wait.test)};
    }
    Rebound await_transform(EndByWait wait) {
        Watch(wait.token);
        return {this};
    }
    template <class R>
        requires requires(const R& r) { r.Part(); }
    Nested await_transform(const R& routine, At at = At::current()) {
        where = at;
        return {this, routine.Part()};
    }
    template <class T>
    TaskWait<T> await_transform(Task<T> task, At at = At::current()) {
        where = at;
        return {this, std::move(task)};
    }

    static void* operator new(std::size_t size);
    static void operator delete(void* p, std::size_t size);

    bool Ending() const;     // ended while it runs: it gets no further than this wait
    bool ThrowsNow() const;  // cancelled while it ran: this wait throws instead of waiting
    void Watch(const CancelToken& token);
    void Suspend(const Wait& wait);
    Waker WakerOfThisWait() const;
    void Resumed();  // throws when it was cancelled
};

class [[nodiscard]] Routine {
public:
    struct promise_type : Coroutine {
        Routine get_return_object() {
            self = std::coroutine_handle<promise_type>::from_promise(*this);
            return Routine(this);
        }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        void return_void() const noexcept {}
    };
    Routine(Routine&& other) noexcept : body_(std::exchange(other.body_, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (body_) body_->self.destroy();
    }
    Coroutine* Part() const { return body_; }
    Coroutine* Release() { return std::exchange(body_, nullptr); }

private:
    explicit Routine(Coroutine* body) : body_(body) {}
    Coroutine* body_;
};

// A coroutine that is over; its frame goes with this, whose destructors may do anything.
class EndedRun {
public:
    explicit EndedRun(Coroutine* body) : body_(body) {}
    EndedRun(EndedRun&& other) noexcept : body_(std::exchange(other.body_, nullptr)) {}
    EndedRun& operator=(EndedRun&&) = delete;
    ~EndedRun() {
        if (body_) body_->self.destroy();
    }

private:
    Coroutine* body_;
};

struct Run {
    std::uint64_t id = 0;
    Coroutine *root = nullptr, *top = nullptr;  // top: the innermost routine, the one to go on with
    RunList* owner = nullptr;
    Run *previous = nullptr, *next = nullptr;  // among the owner's
    std::uint32_t entry = 0;
    std::uint32_t waits = 0;  // how often it has waited
    RoutineLife life = RoutineLife::WhileActive;
    bool onStack = false, ending = false, cancelled = false;
    std::shared_ptr<void> watch;  // of the token that cancels it
};

class Routines {
public:
    Routines();
    ~Routines();
    Started Start(Coroutine* body, RunList* owner, RoutineLife life, const CancelToken* token = nullptr);
    void Pass(For phase);  // Frame, EndOfFrame or FixedStep
    void End(Run* run);
    // Makes the wait it is in, or comes to next, throw Cancelled.
    void Cancel(const Started& started);
    // Ends all of a component's; the frames die with the answer, so the caller can finish its own change first.
    std::vector<EndedRun> EndAllOf(RunList& owner, RoutineLife upTo);
    // Ends all, and lets nobody go on who waits for them. What is started from now on gets no further than its first
    // wait.
    void Close();
    bool Closed() const { return closed_; }
    std::size_t Count() const { return entries_.size() - holes_; }

private:
    friend struct Coroutine;
    friend struct Waker;
    struct Entry {
        Run* run;
        double until;
        std::uint64_t frame;
        For what;
    };
    bool Due(const Entry& e, For phase);
    void Resume(Run* run);
    EndedRun Unlink(Run* run);
    void Tidy();
    std::vector<Entry> entries_;  // in starting order
    std::vector<Wait> waits_;     // the rest of what an entry waits for: conditions, runs
    std::size_t holes_ = 0;
    int passes_ = 0;
    bool closed_ = false;
};

Routines& TheRoutines();
std::string PlaceOf(const std::source_location& where);  // " after hud.cpp:12 Blink"
std::string WhatOf(const std::exception_ptr& error);

// --- A coroutine outlives its caller's line, so it takes what it needs by value, and objects as a Ref.
template <class T>
constexpr bool MayOutliveItsCall() {
    return !std::is_reference_v<T> && !std::is_pointer_v<T>;
}
template <class T>
consteval std::string_view NameOfClass() {
    std::string_view name = __PRETTY_FUNCTION__;
    return name.substr(name.find("T = ") + 4);
}
template <class T>  // the first parameter of a member coroutine is its own object
constexpr bool MayBeItself() {
    using Class = std::remove_cvref_t<T>;
    return std::is_lvalue_reference_v<T> && std::is_class_v<Class> && !NameOfClass<Class>().starts_with("std::");
}
template <class First, class... Rest>
constexpr bool SafeParameters() {
    return (MayOutliveItsCall<First>() || MayBeItself<First>()) && (MayOutliveItsCall<Rest>() && ...);
}
template <class Return, class... Parameters>
struct CoroutineTraits {
    static constexpr bool safe = [] {
        if constexpr (sizeof...(Parameters) > 0) return SafeParameters<Parameters...>();
        else return true;
    }();
    static_assert(safe, "parameters of a coroutine are taken by value, objects as a Ref: references may dangle");
    using promise_type = typename Return::promise_type;
};

}  // namespace engine

template <class... Parameters>
struct std::coroutine_traits<engine::Routine, Parameters...> : engine::CoroutineTraits<engine::Routine, Parameters...> {
};
