#pragma once
#include "engine/base/events/Event.h"

namespace engine {

class Component;
class Entity;

// "Sound#2": the second component of that type, or of one derived from it.
Component* FindComponent(const Entity& e, std::string_view name);

// Where "path:Component" parts: at its first colon that is not one of a "::". None: npos.
std::size_t PathEnd(std::string_view text);

// A call in data: "path:Component.Method(arguments)". Without a component it is any of the object's that has such a
// method. Throws std::invalid_argument that says what is wrong with it.
Binding ReadCall(Entity& from, std::string_view text);

}  // namespace engine
