#pragma once

namespace game {

enum class LDTabType : int { FRIENDS = 0, GLOBAL = 1 };

}  // namespace game
