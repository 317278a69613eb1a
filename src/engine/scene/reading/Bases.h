#pragma once
#include "engine/base/types/Ref.h"

namespace engine {

// The part of an object that is of a class given by its full name: itself, a base or an interface. Null when it has
// none. References in data need it, as the type they lead to may only be declared where they stand.
void* FindBase(Object& object, std::string_view fullName);

}  // namespace engine
