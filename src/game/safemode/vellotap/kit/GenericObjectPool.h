#pragma once
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"

namespace game::vellotap {

// Copies of one component's object, used again: the one that has rested longest comes first. An object that is returned
// twice rests once.
template <class T>
class GenericObjectPool {
public:
    // The first ones wake once, so that none is still to be built when it is wanted.
    GenericObjectPool(T& original, int initialSize, engine::Entity* parent) : original_(original.Owner()) {
        for (int i = 0; i < initialSize; ++i) Get(parent);
        pool_.ReturnAll();
    }
    T& Get(engine::Entity* parent) { return *pool_.Take(*original_, parent).template Get<T>(); }
    void Return(T& copy) { pool_.Return(copy.Owner()); }

private:
    engine::Ref<engine::Entity> original_;
    engine::Pool pool_;
};

}  // namespace game::vellotap
