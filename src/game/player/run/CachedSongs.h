#pragma once
#include <string>
#include <string_view>

namespace game {

// Whether the file of a song needs no network: it was kept, or came with the game. GlobalService::CheckCachedData makes
// it ready to be read, too.
bool IsSongFileOnPhone(const std::string& fileName, int version, std::string_view url);

}  // namespace game
