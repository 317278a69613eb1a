#pragma once
#include "engine/base/Prelude.h"

namespace game {

using Words = std::span<const std::string>;  // what follows a script's command

inline const std::string& Only(Words words) {
    if (words.size() != 1) throw std::runtime_error("one word is wanted");
    return words[0];
}

}  // namespace game
