#pragma once
#include "engine/base/types/Type.h"

namespace game {

// The tabs of the home screen.
enum class MergeSceneType : int {
    NONE = 0,
    SHOP = 1,
    SONGLIST = 2,
    SOCIAL = 3,
    SETTING = 4,
    LEADERBOARD = 5,
    LVRANKING = 6,
    CHALLENGE = 7,
    ONLINE = 8,
    SEARCH = 9,
    DISCOVERY = 10,
    HOME = 11,
    QUEST = 12,
    COSMETIC_SHOP = 13,
    PROFILE = 14,
    BATTLE_MODE = 15,
    LEVEL_JOURNEY = 16,
    ARTIST_COLLECTION = 17,
};
DESCRIBED_ENUM(MergeSceneType, NONE, SHOP, SONGLIST, SOCIAL, SETTING, LEADERBOARD, LVRANKING, CHALLENGE, ONLINE, SEARCH,
               DISCOVERY, HOME, QUEST, COSMETIC_SHOP, PROFILE, BATTLE_MODE, LEVEL_JOURNEY, ARTIST_COLLECTION)

}  // namespace game
