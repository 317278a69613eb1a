#pragma once
#include "engine/base/PerRun.h"

namespace game {

// A plain object of which there is one in a run, made when it is first asked for.
template <class T>
class SingletonOf {
public:
    static T& Instance() {
        static engine::PerRun<T> one;
        return *one;
    }
};

}  // namespace game
