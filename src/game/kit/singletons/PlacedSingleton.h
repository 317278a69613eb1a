#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// What a second copy does, as when its scene is loaded again: it leaves its object, or takes that with it.
enum class SecondCopy : std::uint8_t { Leaves, TakesItsObject };

// A component that a scene holds, and that others find by its kind. Unlike a SingletonMono it never makes itself:
// Instance() is null before it is created and after it is gone. With SingletonHome::WholeRun its object outlives the
// scene, if it stands at the root.
template <class T, SingletonHome home, SecondCopy second = SecondCopy::Leaves>
class PlacedSingleton : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;  // created first, as the rest of the scene asks for it in OnCreated
    static T* Instance() { return TheOnly<T>().Get(); }

protected:
    bool IsInstance() const { return Instance() == this; }
    void OnCreated() override {  // subclasses call it first, and then ask IsInstance
        if (Instance() && !IsInstance())
            return second == SecondCopy::Leaves ? engine::Destroy(*this) : engine::Destroy(Owner());
        TheOnly<T>() = static_cast<T*>(this);
        if (home == SingletonHome::WholeRun && !Owner().Parent()) GetWorld().MakePersistent(Owner());
    }
};

}  // namespace game
