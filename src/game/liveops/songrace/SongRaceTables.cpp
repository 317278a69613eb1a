/*
 * Turns tab-separated text into the rows of rivals and rewards, and answers lookups in them. A
 * text is checked as a whole first, so a single bad cell refuses the table and the caller gets the
 * reason in fault. Rival rows then have their range text turned into numbers, on which RowOfStars
 * depends. The star rules at the end derive a rival's stars from the player's.
 */
#include "game/liveops/songrace/SongRaceTables.h"

#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/tables/SheetColumns.h"
#include "game/kit/utilities/TSVParser.h"

namespace game {
namespace {

constexpr std::size_t kMostRows = 1000;
constexpr std::string_view kRange = "UserStartRange";

std::vector<std::string> LinesOf(std::string_view text) {
    // Dropping empty parts lets a text end with a line break. Row numbers in the faults therefore
    // count filled lines, with row 1 right below the heading.
    return engine::Split(engine::Replace(text, "\r", ""), "\n", engine::EmptyParts::Drop);
}

// What is wrong with a table, before the parser complains about each of its rows.
std::string FaultOf(std::string_view tsv, std::initializer_list<std::string_view> columns) {
    const auto lines = LinesOf(tsv);
    if (lines.size() < 2) return "it has no rows";
    if (lines.size() > kMostRows) return fmt::format("it has {} rows", lines.size() - 1);
    const SheetCells names = SplitCells(lines[0]);
    for (const std::string_view column : columns) {
        if (!std::ranges::count(names, column)) return fmt::format("it has no column {}", column);
    }
    for (std::size_t i = 1; i < lines.size(); ++i) {
        const SheetCells row = SplitCells(lines[i]);
        // Equal lengths are what make names[cell] valid in the loop below.
        if (row.size() != names.size()) return fmt::format("row {} has {} cells", i, row.size());
        for (std::size_t cell = 0; cell < row.size(); ++cell) {
            // Just the requested columns must hold numbers; the range is text such as 10-20, and
            // additional columns may hold anything.
            const bool isNumber = names[cell] != kRange && std::ranges::count(columns, names[cell]);
            if (isNumber && !engine::ParseNumber<int>(row[cell]))
                return fmt::format("row {} has '{}' for {}", i, row[cell], names[cell]);
        }
    }
    return "";
}

template <class Row>
std::optional<std::vector<Row>> ReadTable(std::string_view tsv, std::initializer_list<std::string_view> columns,
                                          std::string& fault) {
    fault = FaultOf(tsv, columns);
    if (!fault.empty()) return {};
    return TSVParser::ParseTSVData<Row>(tsv);
}

// Keeps a rival short of the goal: with a goal of 50, 53 stars become 49. The outer max gives 0
// when the goal is 0.
int WithinRace(int stars, int goal) { return std::max(0, std::min(stars, goal - 1)); }
// The added 1 lets the upper end come up too: a range of 2 to 5 asks for Int(2, 6).
int Any(std::pair<int, int> range) { return engine::TheRandom().Int(range.first, range.second + 1); }

}  // namespace

void SongRaceFakeConfig::Init() {
    // Long dashes count as hyphens, and the ends may stand in either order, so 20–10 gives 10 and
    // 20. With a part that is no number, or with other than two numbers, StartNumber and EndNumber
    // keep what they had.
    const std::string range = engine::Replace(engine::Replace(UserStartRange, "\u2013", "-"), "\u2014", "-");
    std::vector<int> ends;
    for (const std::string& part : engine::Split(range, "-")) {
        if (engine::Trim(part).empty()) continue;
        const auto number = engine::ParseNumber<int>(engine::Trim(part));
        if (!number) return;
        ends.push_back(*number);
    }
    if (ends.size() == 2) std::tie(StartNumber, EndNumber) = std::minmax(ends[0], ends[1]);
}

std::optional<SongRaceFakeConfigList> ReadFakeRaceTable(std::string_view tsv, std::string& fault) {
    auto table =
        ReadTable<SongRaceFakeConfig>(tsv, {kRange, "UserRanking", "FakeAhead", "FakeNeutral", "FakeBehind"}, fault);
    if (table) std::ranges::for_each(*table, &SongRaceFakeConfig::Init);
    return table;
}

std::optional<SongRaceRewardConfigList> ReadRaceRewardTable(std::string_view tsv, std::string& fault) {
    return ReadTable<SongRaceRewardConfig>(tsv, {"UserRank", "SongReward", "AvatarReward", "ReviveReward"}, fault);
}

SongRaceFakeConfig RowOfStars(const SongRaceFakeConfigList& table, int stars) {
    const auto found = std::ranges::find_if(
        table, [stars](const SongRaceFakeConfig& row) { return row.StartNumber <= stars && stars <= row.EndNumber; });
    // Both ends belong to a row, and the first match wins where ranges overlap. Stars outside all
    // ranges give a default row with ranking 1, or 0 if the table is empty.
    if (found != table.end()) return *found;
    SongRaceFakeConfig none;
    none.UserRanking = table.empty() ? 0 : 1;
    return none;
}

SongRaceRewardConfig RewardOfRank(const SongRaceRewardConfigList& table, int rank) {
    const auto found = std::ranges::find(table, rank, &SongRaceRewardConfig::UserRank);
    // A rank without a row gets a default reward instead of an error.
    return found == table.end() ? SongRaceRewardConfig() : *found;
}

int FakeUserStarRule::GetFakeAheadStar(int playerStars, int goal) {
    // At 48 stars of 50, a draw of 4 gives 52, which is cut to 49.
    return WithinRace(playerStars + Any(FakeAheadStars), goal);
}
int FakeUserStarRule::GetNeutralStar(int playerStars, int goal) { return WithinRace(playerStars, goal); }
int FakeUserStarRule::GetFakeBehindStar(int playerStars) { return std::max(0, playerStars - Any(FakeBehindStars)); }

}  // namespace game
