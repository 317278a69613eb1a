#pragma once
#include "engine/base/types/Argument.h"
#include "engine/scene/Component.h"

namespace game {

// Members of a component by their name, or by a path through its records and lists: "milestones.Array.data[2].amount".
// Only plain values can be read and written so. Unused in the game.
struct Reflection {
    static bool HasField(const engine::Component& component, std::string_view path);
    static bool HasMethod(const engine::Component& component, std::string_view name);
    // Nothing, and a warning in the log, when there is none.
    static engine::Argument GetField(const engine::Component& component, std::string_view path);
    static void SetField(engine::Component& component, std::string_view path, const engine::Argument& value);
    static engine::Argument Invoke(engine::Component& component, std::string_view method,
                                   std::initializer_list<engine::Argument> values = {});
};

}  // namespace game
