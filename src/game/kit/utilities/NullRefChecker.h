#pragma once
#include "engine/base/Prelude.h"

namespace engine {
class Component;
}

namespace game {

// Unused in the game.
struct NullRefChecker {
    // Logs an error for each reference that data should have set and has not, but for those named as optional.
    static void Validate(const engine::Component& instance, std::initializer_list<std::string_view> optional = {});
};

}  // namespace game
