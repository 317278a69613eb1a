#pragma once
#include "engine/base/types/Type.h"

namespace game {

// How a song is come by. Sheets write the name.
enum class SongTypes : int {
    NONE = 0,
    LEVEL = 1,
    RUBY = 2,
    COIN = 3,
    LEVEL_REWARD = 5,
    UNLOCK_BY_VIDEO = 6,
    PACK_DIAMOND = 7,
    PACK_COIN = 8,
    PACK_VIDEO = 9,
    PACK = 10,
    EVENT = 11,
    CHALLENGE = 13,
    POPULAR = 14,
    PACK_POPULAR = 15,
    PACK_POPULAR_NOR = 16,
    VIDEO_REWARD = 17,
    AUTO_GENERATED = 18,
    SONG_SHARD = 20,
    TUTORIAL_REWARD = 21,
    SOTD_POPUP = 22,
    LAVA_QUEST = 23,
};
DESCRIBED_ENUM(SongTypes, NONE, LEVEL, RUBY, COIN, LEVEL_REWARD, UNLOCK_BY_VIDEO, PACK_DIAMOND, PACK_COIN, PACK_VIDEO,
               PACK, EVENT, CHALLENGE, POPULAR, PACK_POPULAR, PACK_POPULAR_NOR, VIDEO_REWARD, AUTO_GENERATED,
               SONG_SHARD, TUTORIAL_REWARD, SOTD_POPUP, LAVA_QUEST)

// Such songs are owned with the pack that lists them.
constexpr bool IsOfPack(SongTypes type) {
    return type == SongTypes::PACK || type == SongTypes::PACK_POPULAR || type == SongTypes::PACK_POPULAR_NOR;
}

// Orders the variants of a song.
enum class SongDifficulty : int { Easy = 0, Normal = 1, Hard = 2, Expert = 3, Master = 4, Hell = 5 };
DESCRIBED_ENUM(SongDifficulty, Easy, Normal, Hard, Expert, Master, Hell)

// What a cell of a song list stands for.
enum class ItemSongType : int { SONG = 0 };
DESCRIBED_ENUM(ItemSongType, SONG)

}  // namespace game
