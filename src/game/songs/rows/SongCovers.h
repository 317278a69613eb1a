#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// A song without a cover takes that of its genre.
void CheckValidSongCover(ConfigSongDataItem& song, std::string_view genre);

}  // namespace game
