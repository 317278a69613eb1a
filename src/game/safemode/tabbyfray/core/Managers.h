#pragma once
#include "engine/base/PerRun.h"
#include "game/kit/singletons/SceneSingleton.h"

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

// A component that stands in a scene and must exist once. Its object survives scene loads; a second copy, as when its
// scene is loaded again, removes itself.
template <class T>
class SingletonMono : public engine::Component {
public:
    static T* Instance() { return Known()->Get(); }

protected:
    bool IsInstance() const { return Instance() == this; }
    void OnCreated() override {  // subclasses call it first, and then ask IsInstance
        if (Instance()) return engine::Destroy(*this);
        *Known() = static_cast<T*>(this);
        if (!Owner().Parent()) GetWorld().MakePersistent(Owner());
    }

private:
    static const engine::PerRun<engine::Ref<T>>& Known() {
        static engine::PerRun<engine::Ref<T>> known;
        return known;
    }
};

}  // namespace game::tabbyfray
