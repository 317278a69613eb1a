#pragma once
// How well the made-up players do in songs. tools/boards makes the daily and weekly boards by it, too.
#include <cstdint>
#include <map>
#include <string>

namespace platform::servers {

std::uint32_t StableHash(std::string_view text);  // the same on every machine

// A player's best in a song. All of it is 0 in one that he never played.
struct SampleScore {
    int score = 0, stars = 0, crowns = 0;
};
struct SampleTotals {
    std::int64_t stars = 0, crowns = 0, score = 0, songs = 0;
};

inline constexpr std::int64_t kFirstDay = 20'788;  // 1 December 2026, in days since 1970: before that nobody improves

// Follows from the names and the day alone, so every phone sees the same. A best grows ever more slowly towards a
// ceiling of its own, and never falls. On any day a newcomer can pass about a fifth of those who play a song; nobody
// reaches `songsBest`, which three perfect rounds bring.
SampleScore ScoreOnDay(std::int64_t day, const std::string& playerId, int playerLevel, const std::string& songId,
                       int songsBest);

using SongBests = std::map<std::string, int>;  // of each song of the game, by its id
SampleTotals TotalsOnDay(std::int64_t day, const std::string& playerId, int playerLevel, const SongBests& songs);

}  // namespace platform::servers
