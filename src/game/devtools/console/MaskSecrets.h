#pragma once
#include <string>

namespace game {

// The value of a configuration's key as a log may show it: passwords, keys and secrets, also those within JSON, become
// stars.
std::string MaskSecrets(const std::string& key, const std::string& value);

}  // namespace game
