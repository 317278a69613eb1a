#include "game/sdk/database/SQLiteDBCleaner.h"

#include <filesystem>

#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/sdk/SQLiteService.h"

namespace game {
namespace {

struct CleanUp {
    std::string_view key, statement;
};
// None touches the tables whose rows are counted for popups and recommendations.
constexpr CleanUp kCleanUps[] = {
    {"other_events_older_than_7_days", "DELETE FROM OtherEvents WHERE utcDateTime < datetime('now', '-7 days')"},
    {"other_events_older_than_30_days", "DELETE FROM OtherEvents WHERE utcDateTime < datetime('now', '-30 days')"},
    {"other_events_but_last_1000", "DELETE FROM OtherEvents WHERE id <= (SELECT max(id) - 1000 FROM OtherEvents)"},
    {"all_other_events", "DELETE FROM OtherEvents"},
};

}  // namespace

std::int64_t SQLiteDBCleaner::GetDBFileSizeInKB() {
    std::error_code missing;
    const std::uintmax_t bytes = std::filesystem::file_size(SQLiteService::DBConnectionString(), missing);
    return missing ? -1 : static_cast<std::int64_t>(bytes / 1024);
}

void SQLiteDBCleaner::CheckCleanDB() {
    const auto config =
        ReadSection<SQLiteDBCleanConfig>(ConfigManager::Instance().GameConfigsFrb().sqliteDBCleanConfig);
    const std::int64_t before = GetDBFileSizeInKB();
    const CleanUp* chosen = std::ranges::find(kCleanUps, config.handleQuery, &CleanUp::key);
    if (config.sizeExceedKB < 1 || before < config.sizeExceedKB || chosen == std::end(kCleanUps)) return;

    SQLiteService database;
    const bool hasDeleted = database.ExecuteNonQuery(chosen->statement) > 0;
    if (hasDeleted) database.Vacuum();
    AnalyticsHelper::LogNormal("check_clean_sqlite_done", {{"result", hasDeleted ? "success" : "fail"},
                                                           {"size_kb_before", before},
                                                           {"size_kb_after", GetDBFileSizeInKB()}});
}

}  // namespace game
