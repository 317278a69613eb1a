#pragma once
#include "game/social/share/SocialPost.h"

namespace game {

struct OnePlayerRankingData;

// What a ranking knows of one player.
struct RankingEntry {
    std::string id, name, country;
    int rank = 0, level = 0;
    // The score or the crowns that the ranking goes by; below 0 there is none yet.
    int value = 0;
    int stars = 0, crowns = 0, multiplier = 0;  // what the player has in the song, if the ranking is a song's
    // The picture's address; when it is empty, the picture of the account is shown.
    std::string picture = {};

    bool IsOwn() const;
    static RankingEntry Own(int rank, int value);
    static RankingEntry Of(const OnePlayerRankingData& player, int rank);  // an entry of the ranking by crowns
    RawDataUserShare ToShare(bool isScore) const;
};

}  // namespace game
