#pragma once
#include "game/social/share/SocialPost.h"

namespace game {

struct OnePlayerRankingData;

// What a ranking knows of one player.
struct RankingEntry {
    std::string id, name, country;
    int rank = 0, level = 0;
    int value = 0;                              // a score, or crowns; below 0: none yet
    int stars = 0, crowns = 0, multiplier = 0;  // of a song, where they are known
    std::string picture = {};                   // its address; empty: the account's

    bool IsOwn() const;
    static RankingEntry Own(int rank, int value);
    static RankingEntry Of(const OnePlayerRankingData& player, int rank);  // by crowns
    RawDataUserShare ToShare(bool isScore) const;
};

}  // namespace game
