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

// What a row of the older song lists stands for.
enum class ItemSongType : int {
    SONG = 0,
    CROSS = 2,
    TAPJOY = 3,
    CHARTLBL = 4,
    LEADERBOARD = 5,
    BTN_ONLINE = 6,
    GIFT = 7,
    SONGPACK = 8,
    SONGPACKITEM = 9,
    SONG_TRIAL = 10,
    TAPJOYLIMITED = 11,
    LOCAL_SONG_PACK = 12,
    LOCAL_SONG = 13,
    DISCOVERY_MORE = 14,
    TOURNAMENT = 15,
    EmptyOffsetHeader = 16,
    CrossPromo = 17,
    NewSongDiscoveryBanner = 18,
    SongPackRewardBanner = 19,
    SOTDBanner = 20,
    SongChallengeMissionItem = 21,
    SongChallengePromoteBanner = 22,
    SeasonalBanner = 23,
    SongRaceBanner = 24,
    SongRaceProgressBanner = 25,
    AutoPlayNextSongTimer = 26,
};
DESCRIBED_ENUM(ItemSongType, SONG, CROSS, TAPJOY, CHARTLBL, LEADERBOARD, BTN_ONLINE, GIFT, SONGPACK, SONGPACKITEM,
               SONG_TRIAL, TAPJOYLIMITED, LOCAL_SONG_PACK, LOCAL_SONG, DISCOVERY_MORE, TOURNAMENT, EmptyOffsetHeader,
               CrossPromo, NewSongDiscoveryBanner, SongPackRewardBanner, SOTDBanner, SongChallengeMissionItem,
               SongChallengePromoteBanner, SeasonalBanner, SongRaceBanner, SongRaceProgressBanner,
               AutoPlayNextSongTimer)

}  // namespace game
