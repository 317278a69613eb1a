#pragma once
#include "engine/base/Prelude.h"

namespace game {

std::string SceneLocationName();  // where the player is, as events say it: "result", "revive", ...

}  // namespace game
