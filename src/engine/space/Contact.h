#pragma once
#include "engine/base/types/Ref.h"

namespace engine {

class Collider;

// What a component hears when a collider of its object touches another one.
struct Contact {
    Collider& own;
    Collider& other;
};

}  // namespace engine
