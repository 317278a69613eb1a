#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a player learns when it first comes in a song. The numbers are kept in preferences.
enum class MusicTut : int {
    None = 0,
    SlideTile_Tutorial = 1,
    CompanionTile_Tutorial = 2,
    BigTile_Tutorial = 3,
    FlickTile_Tutorial = 4,
    WavyTile_Tutorial = 5,
    TraceNote_Tutorial = 6,
    SpamTile_Tutorial = 7,
    SpamTileVariant_Tutorial = 8,  // where the theme's spam tiles look different
    AllLaneFlickTile_Tutorial = 9,
};
DESCRIBED_ENUM(MusicTut, None, SlideTile_Tutorial, CompanionTile_Tutorial, BigTile_Tutorial, FlickTile_Tutorial,
               WavyTile_Tutorial, TraceNote_Tutorial, SpamTile_Tutorial, SpamTileVariant_Tutorial,
               AllLaneFlickTile_Tutorial)

}  // namespace game
