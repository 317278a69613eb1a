/*
 * Checks that the sample players make fair rivals: their scores never fall as days go by, and a
 * newcomer can pass some of them but not all with ease. Scores are computed for chosen days and
 * held against each song's best. The last test compares the board files with totals computed
 * afresh, so both must come from the same players, songs and formula.
 */
#include <nlohmann/json.hpp>

#include "../../game/TestRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "platform/servers/SamplePlayers.h"

using namespace platform::servers;

namespace {

struct Rivals : TestRun {
    // `day` counts from kFirstDay and may be negative; at() throws for a song that is not in the
    // table.
    static SampleScore On(std::int64_t day, const SamplePlayer& player, const std::string& song) {
        return ScoreOnDay(kFirstDay + day, player.id, player.level, song, SongsOfTheGame().at(song));
    }

    // What a board of the game's files says, by name.
    static std::map<std::string, std::int64_t> Board(const std::string& scope, const std::string& region,
                                                     const std::string& metric) {
        // The names follow the pattern that boardsmith writes. The values are keyed by player
        // name, so two players of one name would become one.
        const std::string path = "leaderboards/" + scope + "_" + region + "_" + metric;
        const auto board = nlohmann::json::parse(engine::TheResources().Read(path, ".json").value());
        std::map<std::string, std::int64_t> values;
        for (const auto& bot : board.at("bots")) values[bot.at("name")] = bot.at("minScore");
        return values;
    }
};

TEST_F(Rivals, NeverGetWorse) {
    for (const SamplePlayer& player : SamplePlayers()) {
        for (const auto& [song, best] : SongsOfTheGame()) {
            SampleScore last;
            // The days must ascend, as each result is compared with the one before.
            for (const int day : {-400, 0, 1, 30, 31, 365, 800, 2000}) {
                const SampleScore now = On(day, player, song);
                ASSERT_TRUE(now.score >= last.score && now.stars >= last.stars && now.crowns >= last.crowns)
                    << player.name << ", song " << song << ", day " << day;
                last = now;
            }
        }
    }
}

TEST_F(Rivals, CanBePassedOnAnyDate) {
    for (const int day : {0, 30, 365, 2000}) {
        for (const auto& [song, best] : SongsOfTheGame()) {
            std::vector<int> scores;
            for (const SamplePlayer& player : SamplePlayers()) {
                if (const int score = On(day, player, song).score; score > 0) scores.push_back(score);
            }
            // For a best of 6000 this is 1000: of 50 players with a score, 4 to 20 must lie below
            // it, and the strongest between 3000 and 5760.
            const int halfARound = best / 6;
            const auto passed = std::ranges::count_if(scores, [&](int score) { return score < halfARound; });
            EXPECT_GE(passed * 100, std::ssize(scores) * 8) << "song " << song << ", day " << day;
            EXPECT_LE(passed * 100, std::ssize(scores) * 40) << "song " << song << ", day " << day;
            // max needs a list that is not empty, so some player must have a score in each song on
            // each day.
            EXPECT_LT(std::ranges::max(scores), best * 0.96) << "song " << song << ", day " << day;
            EXPECT_GT(std::ranges::max(scores), best * 0.5) << "song " << song << ", day " << day;
        }
    }
}

TEST_F(Rivals, HaveNoMoreInADayThanInItsWeekOrEver) {
    const auto dayStars = Board("daily", "global", "star_crown"), weekStars = Board("weekly", "global", "star_crown");
    const auto dayScore = Board("daily", "global", "score_star"), weekScore = Board("weekly", "global", "score_star");
    for (const SamplePlayer& player : SamplePlayers()) {
        const SampleTotals ever = TotalsOnDay(kFirstDay, player.id, player.level, SongsOfTheGame());
        EXPECT_LE(dayStars.at(player.name), weekStars.at(player.name)) << player.name;
        EXPECT_LE(weekStars.at(player.name), ever.stars) << player.name;
        EXPECT_LE(dayScore.at(player.name), weekScore.at(player.name)) << player.name;
        EXPECT_LE(weekScore.at(player.name), ever.score) << player.name;
        // A player's figure does not depend on the region, so the country's board must repeat the
        // global one. Its file name has the country in lower case.
        const auto country = Board("daily", engine::ToLower(player.country), "star_crown");
        EXPECT_EQ(country.at(player.name), dayStars.at(player.name)) << player.name;
    }
}

}  // namespace
