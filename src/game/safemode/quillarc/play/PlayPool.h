#pragma once
#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::quillarc {

// What comes and goes in play is used again: blocks, quills, lights, texts. Null without an original, or without a pool
// in the scene.
template <class T>
T* Spawn(const engine::Ref<T>& original, engine::Vec3 place) {
    auto* pool = safemode::SafeModePoolSystem::Instance();
    return pool && original ? &pool->Spawn(*original, place) : nullptr;
}
inline void Rest(engine::Component& one) {
    if (auto* pool = safemode::SafeModePoolSystem::Instance()) pool->Return(one);
}

}  // namespace game::quillarc
