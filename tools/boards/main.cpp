// boardsmith makes the daily and weekly rankings of the players whom the servers know, and the profiles that go with
// them. It takes the table of players, that of the songs' bests, the folder for what it makes, and the countries.
#include <cmath>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <nlohmann/json.hpp>

#include "platform/servers/SampleScores.h"

namespace {

using namespace platform::servers;
using Json = nlohmann::ordered_json;

struct Player {
    std::string name, country;
    SampleTotals allTime;
    int level = 0;
    double partOfWeek = 0, partOfDay = 0;
};

Json read(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error(path + " cannot be read");
    return Json::parse(file);
}

void write(const std::filesystem::path& path, const Json& json) {
    std::ofstream file(path);
    if (!(file << json.dump() << "\n")) throw std::runtime_error(path.string() + " cannot be written");
}

// Between `lowest` and 1, always the same for a name.
double partFor(const std::string& name, double lowest) {
    return lowest + (1 - lowest) * (StableHash(name) % 1000 / 1000.0);
}

// Nobody has more in a day than in its week, or more in a week than the all-time ranking shows from the first day on.
struct Scope {
    const char* name;
    double (*partOf)(const Player&);
};
constexpr Scope kScopes[] = {
    {"weekly", [](const Player& player) { return player.partOfWeek; }},
    {"daily", [](const Player& player) { return player.partOfWeek * player.partOfDay; }},
};

struct Metric {
    const char* name;
    std::int64_t SampleTotals::* total;  // null: the level, which is the same in every ranking
};
constexpr Metric kMetrics[] = {{"star_crown", &SampleTotals::stars},
                               {"crown_star", &SampleTotals::crowns},
                               {"score_star", &SampleTotals::score},
                               {"unique_song_star", &SampleTotals::songs},
                               {"user_level", nullptr}};

Json boardOf(const std::vector<Player>& players, const std::string& region, const Scope& scope, const Metric& metric) {
    std::vector<std::pair<std::int64_t, std::string>> rows;
    for (const Player& player : players) {
        if (region != "global" && region != player.country) continue;
        const double value =
            metric.total ? static_cast<double>(player.allTime.*metric.total) * scope.partOf(player) : player.level;
        rows.emplace_back(std::llround(std::ceil(value)), player.name);
    }
    std::ranges::sort(rows, std::greater());
    Json bots = Json::array();
    for (const auto& [value, name] : rows) bots.push_back({{"name", name}, {"minScore", value}});
    return {{"bots", bots}};
}

void make(const std::string& playersFile, const std::string& songsFile, const std::filesystem::path& folder,
          std::vector<std::string> regions) {
    const SongBests songs = read(songsFile).get<SongBests>();
    std::vector<Player> players;
    Json profiles = Json::array();
    for (const Json& row : read(playersFile)) {
        const std::string name = row.at("name"), id = row.at("id");
        std::string country = row.at("country");
        std::ranges::transform(country, country.begin(), [](unsigned char c) { return std::tolower(c); });
        const int level = row.at("level");
        players.push_back({name, country, TotalsOnDay(kFirstDay, id, level, songs), level, partFor(name + " week", 0.7),
                           partFor(name + " day", 0.5)});
        profiles.push_back({{"name", name},
                            {"avatarId", "avatar_" + std::to_string(row.at("avatar").get<int>())},
                            {"level", level},
                            {"countryCode", row.at("country")}});
    }
    write(folder / "bot_profiles.json", profiles);
    regions.emplace_back("global");
    for (const std::string& region : regions) {
        for (const Scope& scope : kScopes) {
            for (const Metric& metric : kMetrics) {
                write(folder / "leaderboards" / (std::string(scope.name) + "_" + region + "_" + metric.name + ".json"),
                      boardOf(players, region, scope, metric));
            }
        }
    }
}

}  // namespace

int main(int argc, char** argv) {
    try {
        const std::vector<std::string> words(argv + 1, argv + argc);
        if (words.size() < 4) throw std::runtime_error("boardsmith PLAYERS SONG-BESTS FOLDER COUNTRY...");
        make(words[0], words[1], words[2], {words.begin() + 3, words.end()});
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
