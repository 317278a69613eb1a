#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Both give 32 raw bytes.
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
std::string ToHexString(std::string_view bytes);  // lower case

}  // namespace game
