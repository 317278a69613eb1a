#include "engine/time/Routine.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/time/CancelToken.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"

namespace engine {

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define ENGINE_PLAIN_NEW 1
#endif
#endif
#ifndef ENGINE_PLAIN_NEW
// --- frames come from lists of spare blocks, a list for every 64 bytes of size
namespace {
struct Spare {
    Spare* next;
};
constexpr std::size_t kGrain = 64, kLists = 32;
Spare* spares[kLists];
}  // namespace
#endif
void* Coroutine::operator new(std::size_t size) {
#ifndef ENGINE_PLAIN_NEW
    std::size_t list = (size + kGrain - 1) / kGrain;
    if (list < kLists) {
        if (Spare* s = spares[list]) {
            spares[list] = s->next;
            return s;
        }
        return ::operator new(list * kGrain);
    }
#endif
    return ::operator new(size);
}
void Coroutine::operator delete(void* p, std::size_t size) {
#ifndef ENGINE_PLAIN_NEW
    std::size_t list = (size + kGrain - 1) / kGrain;
    if (list < kLists) {
        spares[list] = new (p) Spare{spares[list]};
        return;
    }
#endif
    ::operator delete(p, size);
}

namespace {

// Never freed and numbered through: what was started may be asked about to the end of the process.
struct RunPool {
    std::vector<Run*> spare;
    std::uint64_t lastId = 0;
    Run* Take() {
        Run* run;
        if (spare.empty()) run = new Run;
        else {
            run = spare.back();
            spare.pop_back();
        }
        *run = Run();
        run->id = ++lastId;
        return run;
    }
};
RunPool& ThePool() {
    static auto& pool = *new RunPool;
    return pool;
}

bool IsCancellation(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) { return true; } catch (...) {
        return false;
    }
}

}  // namespace

Routines& TheRoutines() {
    static PerRun<Routines> routines;
    return *routines;
}

Cancelled::Cancelled() : std::runtime_error("it was cancelled") {}
std::string PlaceOf(const std::source_location& at) {
    if (at.line() == 0) return "";
    return std::string(" after ") + at.file_name() + ":" + std::to_string(at.line()) + " " + at.function_name();
}

std::string WhatOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) { return e.what(); } catch (...) {
        return "something unknown";
    }
}

bool Started::Done() const { return !run || run->id != id; }
void Started::End() const {
    if (!Done()) TheRoutines().End(run);
}
void Waker::operator()() const {
    if (run->id == id && run->waits == wait && !run->onStack) TheRoutines().Resume(run);
}

// ---------------------------------------------------------------- waits
bool Coroutine::Ending() const { return run->ending; }
bool Coroutine::ThrowsNow() const { return run->cancelled && !run->ending; }
void Coroutine::Suspend(const Wait& wait) {
    run->top = this;
    ++run->waits;
    Routines& home = TheRoutines();
    Routines::Entry& e = home.entries_[run->entry];
    const Clock& clock = TheClock();
    e.what = wait.what;
    e.frame = clock.frame;
    e.until = wait.what == For::Scaled     ? clock.time + wait.until
              : wait.what == For::Unscaled ? clock.unscaledTime + wait.until
              : wait.what == For::Real     ? clock.Real() + wait.until
                                           : 0;
    if (wait.what == For::Condition || wait.what == For::Run) home.waits_[run->entry] = wait;
}
void Coroutine::Resumed() {
    if (std::exchange(run->cancelled, false)) throw Cancelled();
}
Waker Coroutine::WakerOfThisWait() const { return {run, run->id, run->waits}; }
void Coroutine::Watch(const CancelToken& token) {
    run->watch = token.OnCancel([started = Started{run, run->id}] { TheRoutines().Cancel(started); });
}
std::coroutine_handle<> Coroutine::Nested::await_suspend(std::coroutine_handle<>) const {
    if (me->run->ending) {  // ended meanwhile: begin nothing new
        me->run->top = me;
        return std::noop_coroutine();
    }
    child->run = me->run;
    child->caller = me;
    return child->self;
}
std::coroutine_handle<> Coroutine::Final::await_suspend(std::coroutine_handle<>) const noexcept {
    me->run->top = me;
    if (me->caller && !me->run->ending) return me->caller->self;
    return std::noop_coroutine();
}

// ---------------------------------------------------------------- runs
Routines::Routines() { TheClock(); }  // outlives them
Routines::~Routines() { Close(); }
void Routines::Close() {
    closed_ = true;
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        if (entries_[i].run) End(entries_[i].run);
    }
}
Started Routines::Start(Coroutine* body, RunList* owner, RoutineLife life, const CancelToken* token) {
    if (owner && owner->closed) {
        const EndedRun never(body);
        return {};
    }
    Run* run = ThePool().Take();
    run->root = run->top = body;
    body->run = run;
    run->owner = owner;
    run->life = life;
    if (owner) {
        run->next = owner->first;
        if (run->next) run->next->previous = run;
        owner->first = run;
    }
    run->entry = static_cast<std::uint32_t>(entries_.size());
    entries_.push_back({run, 0, 0, For::Nothing});  // its place in the order is taken before it runs
    waits_.emplace_back();
    const Started started{run, run->id};
    run->ending = closed_;
    if (token) {
        run->onStack = true;  // a token cancelled before makes the first wait throw, no sooner
        body->Watch(*token);
    }
    Resume(run);
    return started;
}
void Routines::Resume(Run* run) {
    if (closed_ && !run->ending) return;
    std::optional<Timed> timed;  // up to its first wait it is a call like others
    if (run->top->where.line() > 0) timed.emplace("routine", run->top->where.function_name());
    run->onStack = true;
    run->top->self.resume();
    run->onStack = false;
    const bool over = run->root->self.done();
    if (!over && !run->ending) return;
    if (over && run->root->error && run->root->logsItsError && !IsCancellation(run->root->error)) {
        LogError("a routine ended by an error" + PlaceOf(run->root->where) + ": " + WhatOf(run->root->error));
    }
    const EndedRun ended = Unlink(run);
}
void Routines::End(Run* run) {
    if (run->onStack) run->ending = true;
    else const EndedRun ended = Unlink(run);
}
void Routines::Cancel(const Started& started) {
    if (started.Done()) return;
    started.run->cancelled = true;
    if (!started.run->onStack) Resume(started.run);
}
EndedRun Routines::Unlink(Run* run) {
    if (run->owner) {
        (run->previous ? run->previous->next : run->owner->first) = run->next;
        if (run->next) run->next->previous = run->previous;
    }
    entries_[run->entry].run = nullptr;
    ++holes_;
    run->id = 0;
    run->watch = nullptr;
    ThePool().spare.push_back(run);
    return EndedRun(run->root);
}
std::vector<EndedRun> Routines::EndAllOf(RunList& owner, RoutineLife upTo) {
    std::vector<EndedRun> ended;
    for (Run* run = owner.first; run;) {
        Run* next = run->next;
        if (run->life > upTo) {
        } else if (run->onStack) run->ending = true;
        else ended.push_back(Unlink(run));
        run = next;
    }
    return ended;
}
bool Routines::Due(const Entry& e, For phase) {
    switch (e.what) {
        case For::Frame: return phase == For::Frame && e.frame < TheClock().frame;
        case For::EndOfFrame: return phase == For::EndOfFrame;
        case For::FixedStep: return phase == For::FixedStep;
        case For::Scaled: return phase == For::Frame && e.until <= TheClock().time && e.frame < TheClock().frame;
        case For::Unscaled:
            return phase == For::Frame && e.until <= TheClock().unscaledTime && e.frame < TheClock().frame;
        case For::Condition: {
            if (phase != For::Frame || e.frame >= TheClock().frame) return false;
            Run* run = e.run;
            const Wait wait = waits_[run->entry];
            run->onStack = true;  // the test lives in the routine's frame
            const bool due = wait.test(wait.state) || run->cancelled;
            run->onStack = false;
            if (!run->ending) return due;
            const EndedRun ended = Unlink(run);
            return false;
        }
        case For::Run: {
            if (phase != For::Frame) return false;
            const Wait& wait = waits_[e.run->entry];
            return Started{static_cast<Run*>(wait.state), wait.id}.Done();
        }
        case For::Real: return phase == For::Frame && e.until <= TheClock().Real() && e.frame < TheClock().frame;
        case For::Nothing:
        case For::Task: return false;
    }
    return false;
}
void Routines::Pass(For phase) {
    ++passes_;
    const std::size_t count = entries_.size();  // those started from here on wait for the next pass
    for (std::size_t i = 0; i < count; ++i) {
        if (entries_[i].run && !entries_[i].run->onStack && Due(entries_[i], phase)) Resume(entries_[i].run);
    }
    if (--passes_ == 0 && holes_ * 4 > entries_.size()) Tidy();
}
void Routines::Tidy() {
    std::size_t to = 0;
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        if (!entries_[i].run) continue;
        if (to != i) {
            entries_[to] = entries_[i];
            waits_[to] = waits_[i];
        }
        entries_[to].run->entry = static_cast<std::uint32_t>(to);
        ++to;
    }
    entries_.resize(to);
    waits_.resize(to);
    holes_ = 0;
}

}  // namespace engine
