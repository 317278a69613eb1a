#pragma once
#include "engine/base/PerRun.h"
#include "game/kit/singletons/PlacedSingleton.h"

namespace game::tabbyfray {

// A plain manager of the cat game: made when it is first asked for, and kept for the whole run, across its scenes and
// across visits to the game.
template <class T>
class BaseManager {
public:
    static T& Instance() { return *One(); }
    static bool InstanceisNull() { return !One().Made(); }

private:
    static const engine::PerRun<T>& One() {
        static engine::PerRun<T> one;
        return one;
    }
};

// A component that makes itself, on an object of its own that survives scene loads.
template <class T>
using SingletonAutoMono = MonoSingleton<T>;

// A component that stands in a scene, and whose object survives scene loads.
template <class T>
using PlacedSingleton = game::PlacedSingleton<T, SingletonHome::WholeRun>;

}  // namespace game::tabbyfray
