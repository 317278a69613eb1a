#include "game/sdk/SQLiteService.h"

#include "engine/base/text/ParseNumber.h"
#include "game/analytics/AnalyticsHelper.h"

namespace game {

int SQLiteResult::GetIntValueInRow(int row, int column) const {
    const auto y = static_cast<std::size_t>(row), x = static_cast<std::size_t>(column);
    if (y >= rows.size() || x >= rows[y].size()) return std::numeric_limits<int>::min();
    return engine::ParseNumber<int>(rows[y][x]).value_or(0);
}

void SQLiteService::ExecuteQuery(std::string_view statement,
                                 const std::function<void(const SQLiteResult&)>& callback) const {
    constexpr std::string_view kCount = "select count(*) from ";
    SQLiteResult result;
    if (statement.starts_with(kCount)) {
        const int next = AnalyticsHelper::GetAccumulatedCount(std::string(statement.substr(kCount.size())));
        if (next > 1) result.rows.push_back({std::to_string(next - 1)});
    }
    callback(result);
}

}  // namespace game
