#pragma once
#include "engine/base/Prelude.h"

namespace game {

std::string NewGuid();  // "3f2b...", in five groups

}  // namespace game
