#pragma once
#include "engine/scene/World.h"

namespace game {

// Copies objects and, once somebody has given a component to do it with, tells of each copy at the end of its frame.
struct ExtendedGameObject {
    static engine::Event<>& OnObjectInstantiated();
    static engine::Ref<engine::Component>& Behaviour();

    template <class T>
    static T& Instantiate(const engine::Entity& source, engine::Entity* parent = nullptr) {
        engine::Entity& copy = engine::Copy(source, parent);
        Tell();
        if (T* found = copy.Get<T>()) return *found;
        throw std::bad_cast();
    }

private:
    static void Tell();
};

}  // namespace game
