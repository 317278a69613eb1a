#include "platform/servers/SamplePlayers.h"

#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"

namespace platform::servers {
namespace {

struct Sample {
    Sample() {
        engine::ReadJson(players, engine::TheResources().Read("server/sample_players", ".json").value_or("[]"));
    }
    std::vector<SamplePlayer> players;
};

}  // namespace

const std::vector<SamplePlayer>& SamplePlayers() {
    static const engine::PerRun<Sample> sample;
    return sample->players;
}

std::uint32_t StableHash(std::string_view text) {
    std::uint32_t hash = 2166136261u;  // FNV-1a, then one round of mixing for the low bits
    for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    hash = (hash ^ hash >> 15) * 2246822519u;
    return hash ^ hash >> 13;
}

SampleScore ScoreOf(const SamplePlayer& player, std::string_view songId) {
    constexpr int kLowest = 40, kRange = 4000, kScorePerStar = 220;
    const double skill = StableHash(player.id + "/" + std::string(songId)) % 1000 / 1000.0;
    const int score = kLowest + static_cast<int>(skill * skill * kRange);
    return {score, std::min(score / kScorePerStar, 3), std::clamp(score / (3 * kScorePerStar) - 1, 0, 3)};
}

}  // namespace platform::servers
