#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A singleton for one run of the game: made at first use, destroyed when the run ends, latest first.
//
//     static PerRun<Counter> counter;   // the only mutable static state there is
//     counter->Reset();
class PerRunBase {
public:
    static void EndRun();

protected:
    using Make = void* (*)();
    using Drop = void (*)(void*);
    void* Get(Make make, Drop drop) const;
    mutable void* value_ = nullptr;
};

template <class T>
class PerRun : PerRunBase {
public:
    constexpr PerRun() = default;
    T& operator*() const {
        return *static_cast<T*>(
            value_ ? value_ : Get([]() -> void* { return new T(); }, [](void* t) { delete static_cast<T*>(t); }));
    }
    T* operator->() const { return &**this; }
    bool Made() const { return value_ != nullptr; }
};

}  // namespace engine
