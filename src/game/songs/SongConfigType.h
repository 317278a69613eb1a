#pragma once
#include "engine/base/types/Type.h"

namespace game {

// The kind of table a song comes from.
enum class SongConfigType : int {
    Main = 0,
    Genre = 1,
    Package = 2,
    Special = 3,
    Online = 4,
    Amazon = 5,
    SongShard = 6,
    ZRM = 7,
    None = 8,
};
DESCRIBED_ENUM(SongConfigType, Main, Genre, Package, Special, Online, Amazon, SongShard, ZRM, None)

}  // namespace game
