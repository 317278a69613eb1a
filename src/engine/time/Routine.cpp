#include "engine/time/Routine.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"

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
void* Routine::promise_type::operator new(std::size_t size) {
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
void Routine::promise_type::operator delete(void* p, std::size_t size) {
#ifndef ENGINE_PLAIN_NEW
    std::size_t list = (size + kGrain - 1) / kGrain;
    if (list < kLists) {
        spares[list] = new (p) Spare{spares[list]};
        return;
    }
#endif
    ::operator delete(p, size);
}

bool Started::Done() const { return !run || run->id != id; }
void Started::End() const {
    if (!Done()) run->home->End(run);
}

void Routine::Sleep::await_suspend(Handle h) const {
    Run* run = h.promise().run;
    run->top = h;
    Routines& home = *run->home;
    Routines::Entry& e = home.entries_[run->entry];
    e.what = wait.what;
    e.frame = TheClock().frame;
    e.until = wait.what == For::Scaled     ? TheClock().time + wait.until
              : wait.what == For::Unscaled ? TheClock().unscaledTime + wait.until
                                           : 0;
    if (wait.what == For::Condition || wait.what == For::Run) home.waits_[run->entry] = wait;
}
std::coroutine_handle<> Routine::Nested::await_suspend(Handle h) const {
    Run* run = h.promise().run;
    if (run->ending) {
        run->top = h;
        return std::noop_coroutine();
    }  // ended meanwhile: begin nothing new
    child.promise().run = run;
    child.promise().caller = h;
    return child;
}
void Routine::Nested::await_resume() const {
    if (child.promise().error) std::rethrow_exception(child.promise().error);
}
std::coroutine_handle<> Routine::Final::await_suspend(Handle h) const noexcept {
    Run* run = h.promise().run;
    run->top = h;
    if (h.promise().caller && !run->ending) return h.promise().caller;
    return std::noop_coroutine();
}

Routines::~Routines() {
    for (std::size_t i = 0; i < entries_.size(); ++i)
        if (entries_[i].run) End(entries_[i].run);
    for (Run* r : spare_) delete r;
}
Started Routines::Start(Routine routine, Component* owner, RoutineLife life) {
    Run* run;
    if (spare_.empty()) run = new Run;
    else {
        run = spare_.back();
        spare_.pop_back();
    }
    *run = Run();
    run->id = ++lastId_;
    run->home = this;
    run->root = run->top = routine.Release();
    run->root.promise().run = run;
    run->owner = owner;
    run->life = life;
    if (owner) {
        run->next = owner->routines_;
        if (run->next) run->next->previous = run;
        owner->routines_ = run;
    }
    run->entry = static_cast<std::uint32_t>(entries_.size());
    entries_.push_back({run, 0, 0, For::Nothing});  // its place in the order is taken before it runs
    waits_.emplace_back();
    Started started{run, run->id};
    Resume(run);
    return started;
}
void Routines::Resume(Run* run) {
    run->onStack = true;
    run->top.resume();
    run->onStack = false;
    if (run->root.done()) {
        if (auto error = run->root.promise().error) {
            auto at = run->root.promise().where;
            std::string where =
                std::string(at.file_name()) + ":" + std::to_string(at.line()) + " " + at.function_name();
            try {
                std::rethrow_exception(error);
            } catch (const std::exception& e) {
                Log("routine ended by an error after " + where + ": " + e.what());
            } catch (...) { Log("routine ended by an error after " + where); }
        }
        Routine over = Unlink(run);
    } else if (run->ending) Routine over = Unlink(run);
}
void Routines::End(Run* run) {
    if (run->onStack) run->ending = true;
    else Routine dead = Unlink(run);
}
Routine Routines::Unlink(Run* run) {
    if (run->owner) {
        (run->previous ? run->previous->next : run->owner->routines_) = run->next;
        if (run->next) run->next->previous = run->previous;
    }
    entries_[run->entry].run = nullptr;
    ++holes_;
    run->id = 0;
    spare_.push_back(run);
    return Routine(run->root);  // whoever drops it runs destructors, which may do anything
}
std::vector<Routine> Routines::EndAllOf(Component& owner, RoutineLife upTo) {
    std::vector<Routine> ended;
    for (Run* run = owner.routines_; run;) {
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
            bool due = false;
            try {
                due = wait.test(wait.state);
            } catch (const std::exception& error) {
                Log(std::string("routine ended by an error in its condition: ") + error.what());
                run->ending = true;
            }
            run->onStack = false;
            if (run->ending) {
                Routine over = Unlink(run);
                return false;
            }
            return due;
        }
        case For::Run: {
            if (phase != For::Frame) return false;
            const Wait& wait = waits_[e.run->entry];
            return Started{reinterpret_cast<Run*>(wait.state), wait.id}.Done();
        }
        case For::Nothing: return false;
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
