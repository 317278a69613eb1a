#pragma once
#include "engine/base/Prelude.h"

namespace game::LocalizationData {

// What a key reads in the player's language. A key without a text answers the fallback, or itself.
std::string Get(std::string_view key, std::string_view fallback = {});

}  // namespace game::LocalizationData
