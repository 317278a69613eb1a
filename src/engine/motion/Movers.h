#pragma once
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"

namespace engine {

// The active components of one kind, each moved once a frame, after the tweens. Any may end while others move.
template <class T>
class Movers {
public:
    Movers() { TheFrameLoop().Add(Phase::Animators, {this, &Movers::Step}); }
    void Add(T& one) { active_.push_back(&one); }
    void Remove(T& one) { std::erase(active_, &one); }
    static Movers& All() {
        static PerRun<Movers> all;
        return *all;
    }

private:
    void Step() {
        now_.assign(active_.begin(), active_.end());
        for (const Ref<T>& one : now_) {
            if (!one || !one->Active()) continue;
            TheWorld().Call(*one, "Step", [&] { one->Step(TheClock()); });
        }
    }
    std::vector<T*> active_;
    std::vector<Ref<T>> now_;
};

}  // namespace engine
