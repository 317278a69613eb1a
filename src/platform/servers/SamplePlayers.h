#pragma once
// The made-up people whom the stand-in servers know (resources/server/sample_players.json).
#include "engine/base/types/Type.h"
#include "platform/servers/SampleScores.h"

namespace platform::servers {

struct SamplePlayer {
    std::string id, name;
    std::string country;  // two capitals
    int avatar = 1;       // from 1 to 12
    int level = 1;
    bool isFriend = false;
    DESCRIBED(SamplePlayer, id, name, country, avatar, level, isFriend)
};
const std::vector<SamplePlayer>& SamplePlayers();  // at least a dozen from each country with a flag; eight are friends
const SongBests& SongsOfTheGame();                 // resources/server/song_bests.json
std::vector<std::string> MixesOfTheService();      // the content ids of those that only the music service has

// As of today. Challenges and songs of the music service, of which no best is known, count as usual ones.
SampleScore ScoreOf(const SamplePlayer& player, const std::string& songId);
SampleTotals TotalsOf(const SamplePlayer& player);

// An account that the phone's sign-in offers. The backend has a profile for the returning one.
struct SampleAccount {
    const char *id, *name;
};
inline constexpr SampleAccount kNewAccount{"account-new", "New Nightjar"};
inline constexpr SampleAccount kReturningAccount{"account-returning", "Returning Robin"};

}  // namespace platform::servers
