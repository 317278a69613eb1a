#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The play counts that song cards show. Nothing is counted: they follow from a song's place in the main list, the days
// since a fixed date and, for the players of the moment, chance.
struct PlayCountSystem {
    static constexpr float UpdateInterval = 20;  // seconds for which a playing figure stays

    static bool IsEnabled();
    static bool UsesPlaying();    // players of the moment, in place of all plays
    static bool IsCacheLoaded();  // the songs' places are known; asking starts their load
    static std::string GetStringPlayCount(int songId);
    static std::int64_t GetPlayCount(int position);  // from 1
    static std::int64_t GetPlayingCount(int position);
    static std::string ToCompactString(std::int64_t number);  // 999, 1.5k, 15k, 84M
};

}  // namespace game
