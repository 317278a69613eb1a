#pragma once
#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::quillarc {

// Takes a copy from the scene's pool: a block, bullet, diamond, text or effect. Null without an original or a pool.
template <class T>
T* Spawn(const engine::Ref<T>& original, engine::Vec3 place) {
    auto* pool = safemode::SafeModePoolSystem::Instance();
    return pool && original ? &pool->Spawn(*original, place) : nullptr;
}
inline void Rest(engine::Component& one) {
    if (auto* pool = safemode::SafeModePoolSystem::Instance()) pool->Return(one);
}

}  // namespace game::quillarc
