#pragma once
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace game {

// The component of a kind that counts in this run; empty while there is none. Singletons keep themselves here.
template <class T>
engine::Ref<T>& TheOnly() {
    static engine::PerRun<engine::Ref<T>> only;
    return *only;
}

}  // namespace game
