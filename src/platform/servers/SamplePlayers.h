#pragma once
// The made-up people whom the stand-in servers know (resources/server/sample_players.json).
#include "engine/base/types/Type.h"

namespace platform::servers {

struct SamplePlayer {
    std::string id, name;
    std::string country;  // two capitals
    int avatar = 1;       // from 1 to 12
    int level = 1;
    bool isFriend = false;
    DESCRIBED(SamplePlayer, id, name, country, avatar, level, isFriend)
};
const std::vector<SamplePlayer>& SamplePlayers();  // a hundred; eight are friends

// An account that the phone's sign-in offers. The backend has a profile for the returning one.
struct SampleAccount {
    const char *id, *name;
};
inline constexpr SampleAccount kNewAccount{"account-new", "New Nightjar"};
inline constexpr SampleAccount kReturningAccount{"account-returning", "Returning Robin"};

// A player's best in a song: always the same, and for about a fifth of them low enough for a newcomer to pass.
struct SampleScore {
    int score, stars, crowns;
};
SampleScore ScoreOf(const SamplePlayer& player, std::string_view songId);

std::uint32_t StableHash(std::string_view text);  // the same on every machine

}  // namespace platform::servers
