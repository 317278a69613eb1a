#pragma once
#include "engine/base/Prelude.h"

namespace game {

// A song by its ids: the catalogue's and the content service's.
using SongIds = std::pair<int, std::string>;

// The profile keeps them as "12|abc". What is no number is no id of the catalogue: 0.
std::string SongIdsToText(const SongIds& ids);
SongIds SongIdsFromText(std::string_view text);

}  // namespace game
