#include "platform/servers/SamplePlayers.h"

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"
#include "platform/servers/Routes.h"

namespace platform::servers {
namespace {

struct Sample {
    Sample() {
        engine::ReadJson(players, engine::TheResources().Read("server/sample_players", ".json").value_or("[]"));
        Json::parse(engine::TheResources().Read("server/song_bests", ".json").value_or("{}")).get_to(songs);
    }
    std::vector<SamplePlayer> players;
    SongBests songs;
};

const Sample& TheSample() {
    static const engine::PerRun<Sample> sample;
    return *sample;
}

std::int64_t Today() { return (RightTime() - engine::DateTime::FromUnix(0)).Days(); }

}  // namespace

const std::vector<SamplePlayer>& SamplePlayers() { return TheSample().players; }
const SongBests& SongsOfTheGame() { return TheSample().songs; }

SampleScore ScoreOf(const SamplePlayer& player, const std::string& songId) {
    constexpr int kUsualBest = 6000;
    const auto song = SongsOfTheGame().find(songId);
    return ScoreOnDay(Today(), player.id, player.level, songId,
                      song == SongsOfTheGame().end() ? kUsualBest : song->second);
}

SampleTotals TotalsOf(const SamplePlayer& player) {
    return TotalsOnDay(Today(), player.id, player.level, SongsOfTheGame());
}

}  // namespace platform::servers
