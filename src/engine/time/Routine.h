#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Component;
class Routines;
struct Run;

enum class For : std::uint8_t { Nothing, Frame, EndOfFrame, FixedStep, Scaled, Unscaled, Condition, Run };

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
inline Wait RealSeconds(double s) { return {For::Unscaled, s}; }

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

// How long a started routine may run.
enum class RoutineLife : std::uint8_t { WhileActive, WhileAlive };

class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;
    explicit Routine(Handle h) : handle_(h) {}
    Routine(Routine&& o) noexcept : handle_(std::exchange(o.handle_, {})) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    struct Sleep {
        Wait wait;
        bool await_ready() const noexcept { return false; }
        void await_suspend(Handle h) const;
        void await_resume() const noexcept {}
    };
    template <class F>
    struct SleepUntil {
        F test;
        bool await_ready() const noexcept { return false; }
        void await_suspend(Handle h) {
            Sleep{{For::Condition, 0, [](void* f) { return static_cast<bool>((*static_cast<F*>(f))()); }, &test, 0}}
                .await_suspend(h);
        }
        void await_resume() const noexcept {}
    };
    struct Nested {
        Handle child;
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle h) const;
        void await_resume() const;
    };
    struct Final {
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle h) const noexcept;
        void await_resume() const noexcept {}
    };
    struct promise_type {
        Run* run = nullptr;
        Handle caller;
        std::exception_ptr error;
        std::source_location where;
        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        Final final_suspend() const noexcept { return {}; }
        void return_void() const noexcept {}
        void unhandled_exception() noexcept { error = std::current_exception(); }
        Sleep await_transform(Wait w, std::source_location at = std::source_location::current()) {
            where = at;
            return {w};
        }
        Sleep await_transform(Started s, std::source_location at = std::source_location::current()) {
            where = at;
            return {{For::Run, 0, nullptr, s.run, s.id}};
        }
        template <class F>
        SleepUntil<F> await_transform(UntilWait<F> w, std::source_location at = std::source_location::current()) {
            where = at;
            return {std::move(w.test)};
        }
        Nested await_transform(const Routine& r, std::source_location at = std::source_location::current()) {
            where = at;
            return {r.handle_};
        }
        static void* operator new(std::size_t size);
        static void operator delete(void* p, std::size_t size);
    };
    Handle Release() { return std::exchange(handle_, {}); }

private:
    Handle handle_;
};

struct Run {
    std::uint64_t id = 0;
    Routine::Handle root, top;  // top: the innermost routine, the one to go on with
    Component* owner = nullptr;
    Run *previous = nullptr, *next = nullptr;  // among the owner's
    Routines* home = nullptr;
    std::uint32_t entry = 0;
    RoutineLife life = RoutineLife::WhileActive;
    bool onStack = false, ending = false;
};

class Routines {
public:
    ~Routines();
    Started Start(Routine routine, Component* owner, RoutineLife life);
    void Pass(For phase);  // Frame, EndOfFrame or FixedStep
    void End(Run* run);
    // Ends all of a component's; the frames die with the answer, so the caller can finish its own change first.
    std::vector<Routine> EndAllOf(Component& owner, RoutineLife upTo);
    std::size_t Count() const { return entries_.size() - holes_; }

private:
    friend class Routine;
    struct Entry {
        Run* run;
        double until;
        std::uint64_t frame;
        For what;
    };
    bool Due(const Entry& e, For phase);
    void Resume(Run* run);
    Routine Unlink(Run* run);
    void Tidy();
    std::vector<Entry> entries_;  // in starting order
    std::vector<Wait> waits_;     // the rest of what an entry waits for: conditions, runs
    std::vector<Run*> spare_;
    std::size_t holes_ = 0;
    int passes_ = 0;
    std::uint64_t lastId_ = 0;
};

}  // namespace engine
