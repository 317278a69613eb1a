#include "platform/servers/SampleScores.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>

namespace platform::servers {
namespace {

// Numbers from 0 to 1, evenly spread, that follow from a seed.
class Draws {
public:
    explicit Draws(std::uint32_t seed) : state_(seed) {}
    double Next() {
        state_ += 0x9E3779B9u;
        std::uint32_t mixed = (state_ ^ state_ >> 16) * 0x21F0AAADu;
        mixed = (mixed ^ mixed >> 15) * 0x735A2D97u;
        return (mixed ^ mixed >> 15) / 4294967296.0;
    }

private:
    std::uint32_t state_;
};

int CountReached(std::initializer_list<double> steps, double share) {
    return static_cast<int>(std::ranges::count_if(steps, [share](double step) { return share >= step; }));
}

}  // namespace

std::uint32_t StableHash(std::string_view text) {
    std::uint32_t hash = 2166136261u;  // FNV-1a, then one round of mixing for the low bits
    for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    hash = (hash ^ hash >> 15) * 2246822519u;
    return hash ^ hash >> 13;
}

SampleScore ScoreOnDay(std::int64_t day, const std::string& playerId, int playerLevel, const std::string& songId,
                       int songsBest) {
    constexpr int kLevelWithAllSongs = 29;
    constexpr const char* kFirstSong = "1";  // which everybody has played
    Draws draws(StableHash(playerId + "/" + songId));
    const bool isPlayed = draws.Next() * kLevelWithAllSongs < playerLevel || songId == kFirstSong;
    if (!isPlayed) return {};

    constexpr double kLowest = 0.02, kHighest = 0.97;
    const double skill = 0.85 * draws.Next() + 0.15 * std::min(1.0, playerLevel / double{kLevelWithAllSongs});
    const double ceiling = kLowest + (kHighest - kLowest) * std::pow(skill, 1.25);
    const double atFirst = 0.5 + 0.45 * skill;    // of the ceiling: the best have less to learn
    const double half = 20 + 500 * draws.Next();  // days until half of the rest is reached
    // A best is beaten only now and then: days count in steps of up to four weeks.
    const auto step = 3 + static_cast<std::int64_t>(25 * draws.Next());
    const auto phase = static_cast<std::int64_t>(static_cast<double>(step) * draws.Next());
    const std::int64_t days = (std::max<std::int64_t>(0, day - kFirstDay) + phase) / step * step;
    const double share = ceiling * (1 - (1 - atFirst) * half / (half + static_cast<double>(days)));

    // Who plays a round to its end loses about a tenth of its points. The first round brings the stars, the second two
    // crowns, the third the last one.
    return {static_cast<int>(share * songsBest), CountReached({0.1, 0.2, 0.3}, share),
            CountReached({0.4, 0.6, 0.9}, share)};
}

SampleTotals TotalsOnDay(std::int64_t day, const std::string& playerId, int playerLevel, const SongBests& songs) {
    SampleTotals totals;
    for (const auto& [song, songsBest] : songs) {
        const SampleScore best = ScoreOnDay(day, playerId, playerLevel, song, songsBest);
        totals.stars += best.stars;
        totals.crowns += best.crowns;
        totals.score += best.score;
        totals.songs += best.score > 0;
    }
    return totals;
}

}  // namespace platform::servers
