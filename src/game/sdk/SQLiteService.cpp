#include "game/sdk/SQLiteService.h"

#include <sqlite3.h>

#include <chrono>
#include <filesystem>

#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/host/Journal.h"
#include "game/sdk/database/SQLiteTableEvent.h"

namespace game {
namespace {

constexpr int kBusyMilliseconds = 2000;

// --- limits for SQL from outside
constexpr int kLongestText = 100'000;
constexpr int kLongestPattern = 100;  // of LIKE and GLOB, whose time grows with text and pattern, within one step
constexpr int kMostSteps = 1000;      // between two looks at the clock
constexpr std::chrono::milliseconds kLongestRun{100};
// Others cost much within one step (printf, zeroblob), or reach beyond the data (load_extension, fts3_tokenizer).
constexpr std::string_view kHarmlessFunctions[] = {
    // clang-format off
    "avg", "count", "group_concat", "max", "min", "sum", "total",
    "date", "time", "datetime", "julianday", "strftime", "unixepoch", "current_date", "current_time", "current_timestamp",
    "like", "glob", "json_extract", "json_valid", "->", "->>",
    "length", "lower", "upper", "trim", "ltrim", "rtrim", "substr", "substring", "instr", "replace",
    "abs", "round", "coalesce", "ifnull", "nullif", "iif", "typeof",
    // clang-format on
};

int AllowOnlyReading(void*, int action, const char*, const char* name, const char*, const char*) {
    if (action == SQLITE_SELECT || action == SQLITE_READ || action == SQLITE_RECURSIVE) return SQLITE_OK;
    const bool isHarmless = action == SQLITE_FUNCTION && std::ranges::count(kHarmlessFunctions, std::string_view(name));
    return isHarmless ? SQLITE_OK : SQLITE_DENY;
}

std::shared_ptr<sqlite3> Connect(const std::string& path, int flags) {
    sqlite3* database = nullptr;
    sqlite3_open_v2(path.c_str(), &database, flags, nullptr);  // a failure shows in the first statement
    sqlite3_busy_timeout(database, kBusyMilliseconds);
    return {database, &sqlite3_close};
}

void Bind(sqlite3_stmt* statement, int index, const engine::Argument& value) {
    using Is = engine::Argument::Is;
    if (value.is == Is::Text) {
        sqlite3_bind_text(statement, index, value.text.data(), static_cast<int>(value.text.size()), SQLITE_STATIC);
    } else if (value.is == Is::Float) sqlite3_bind_double(statement, index, value.real);
    else if (value.is != Is::None) sqlite3_bind_int64(statement, index, value.whole);
}

std::string CellText(sqlite3_stmt* statement, int column) {
    const int type = sqlite3_column_type(statement, column);
    if (type == SQLITE_NULL) return "";
    // SQLite would write 1.0, which is no whole number to a condition that asks for 1.
    if (type == SQLITE_FLOAT) return engine::FormatNumber(sqlite3_column_double(statement, column));
    const char* declared = sqlite3_column_decltype(statement, column);
    if (declared && sqlite3_stricmp(declared, "BOOLEAN") == 0) {
        return sqlite3_column_int64(statement, column) ? "True" : "False";
    }
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? text : "";
}

const std::string* Cell(const SQLiteResult& result, int row, int column) {
    const auto y = static_cast<std::size_t>(row), x = static_cast<std::size_t>(column);
    return y < result.rows.size() && x < result.rows[y].size() ? &result.rows[y][x] : nullptr;
}

template <class T>
T NumberIn(const std::string* cell) {
    if (!cell) return std::numeric_limits<T>::min();
    const std::string text = engine::Trim(*cell);
    return engine::ParseNumber<T>(std::string_view(text).substr(text.starts_with('+'))).value_or(0);
}

}  // namespace

std::vector<std::string> SQLiteResult::GetRow(int row) const {
    return row >= 0 && row < std::ssize(rows) ? rows[static_cast<std::size_t>(row)] : std::vector<std::string>();
}
std::string SQLiteResult::GetValueInRow(int row, int column) const {
    const std::string* cell = Cell(*this, row, column);
    return cell ? *cell : "";
}
int SQLiteResult::GetIntValueInRow(int row, int column) const { return NumberIn<int>(Cell(*this, row, column)); }
std::int64_t SQLiteResult::GetLongValueInRow(int row, int column) const {
    return NumberIn<std::int64_t>(Cell(*this, row, column));
}
bool SQLiteResult::GetBoolValueInRow(int row, int column) const {
    return engine::SameInAnyCase(engine::Trim(GetValueInRow(row, column)), "true");
}
std::string SQLiteResult::ToStringFull() const {
    std::string text;
    for (const auto& row : rows) text += engine::Join(row, "\t") + "\n\n";
    return text;
}

SQLiteService::SQLiteService() : path_(DBConnectionString()) {}
std::string SQLiteService::DBConnectionString() { return engine::TheDataFolder().PathOf(DATABASE_NAME); }
void SQLiteService::SetDatabasePathNative() { engine::TheJournal().Note("phone", "SetDatabasePath EVENT_DB"); }

std::string SQLiteService::CleanUpQueryString(std::string_view text) {
    std::string plain(text);
    if (plain.find('\xE2') == plain.npos) return plain;
    for (const char* quote : {"\u2018", "\u2019"}) plain = engine::Replace(plain, quote, "'");
    for (const char* quote : {"\u201C", "\u201D"}) plain = engine::Replace(plain, quote, "\"");
    return plain;
}

SQLiteService::Connection SQLiteService::Open() {
    if (kept_) return kept_;
    if (!isWorkers_) SQLiteDBActionCoroutine::WaitUntilWritten();
    Connection database = Connect(path_, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE);
    if (isWorkers_) {
        // With a write-ahead log readers never meet a lock, and a commit waits for no disk yet survives a kill.
        kept_ = database;
        Run(database.get(), "Open", "PRAGMA journal_mode = WAL", {}, nullptr);
        Run(database.get(), "Open", "PRAGMA synchronous = NORMAL", {}, nullptr);
    } else {
        sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);  // that is the worker's job
    }
    return database;
}

bool SQLiteService::Run(sqlite3* database, const char* operation, std::string_view statement, const Values& values,
                        SQLiteResult* result) {
    const std::string text = CleanUpQueryString(statement);
    const char* rest = nullptr;
    sqlite3_stmt* prepared = nullptr;
    int code = sqlite3_prepare_v2(database, text.c_str(), -1, &prepared, &rest);
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(prepared, &sqlite3_finalize);
    const bool isSecondStatement = code == SQLITE_OK && !engine::Trim(rest, "; \t\r\n").empty();
    if (code == SQLITE_OK && prepared && !isSecondStatement) {
        for (int index = 0; const engine::Argument& value : values) Bind(prepared, ++index, value);
        while ((code = sqlite3_step(prepared)) == SQLITE_ROW) {
            if (!result) continue;
            std::vector<std::string>& row = result->rows.emplace_back();
            for (int column = 0; column < sqlite3_column_count(prepared); ++column) {
                row.push_back(CellText(prepared, column));
            }
        }
    }
    hasFailed_ = code != SQLITE_DONE;
    if (!hasFailed_) return true;
    const std::string reason = isSecondStatement ? "more than one statement" : sqlite3_errmsg(database);
    isDamaged_ |= code == SQLITE_CORRUPT || code == SQLITE_NOTADB;
    // An event that never happened has no table, a damaged file is replaced, and refusing is what the guards are for.
    const bool isExpected =
        isDamaged_ || reason.starts_with("no such table") || std::string_view(operation) == "Remote";
    engine::Log(std::string("SQLiteService ") + operation + " error: " + reason,
                isExpected ? engine::LogLevel::Warning : engine::LogLevel::Error);
    return false;
}

SQLiteResult SQLiteService::ExecuteQuery(std::string_view statement, const Values& values) {
    SQLiteResult result;
    Run(Open().get(), "ExecuteQuery1", statement, values, &result);
    return result;
}

void SQLiteService::ExecuteQuery(std::string_view statement, const std::function<void(const SQLiteResult&)>& callback,
                                 const Values& values) {
    SQLiteResult result;
    Run(Open().get(), "ExecuteQuery2", statement, values, &result);
    callback(result);
}

int SQLiteService::Change(const char* operation, std::string_view statement, const Values& values) {
    const Connection database = Open();
    const int before = sqlite3_total_changes(database.get());
    const bool isDone = Run(database.get(), operation, statement, values, nullptr);
    return isDone ? sqlite3_total_changes(database.get()) - before : 0;
}
int SQLiteService::ExecuteNonQuery(std::string_view statement, const Values& values) {
    return Change("ExecuteNonQuery1", statement, values);
}
void SQLiteService::ExecuteNonQuery(std::string_view statement, const std::function<void(int)>& callback,
                                    const Values& values) {
    callback(Change("ExecuteNonQuery2", statement, values));
}

void SQLiteService::Vacuum() {
    ExecuteNonQuery("VACUUM;");
    ExecuteNonQuery("PRAGMA wal_checkpoint(TRUNCATE)");  // only then does the file itself shrink
}

SQLiteResult SQLiteService::ExecuteRemoteQuery(std::string_view statement) {
    SQLiteDBActionCoroutine::WaitUntilWritten();
    // Before the first event there is no file, but a query that needs no table still has an answer.
    const Connection database = Connect(std::filesystem::exists(path_) ? path_ : ":memory:", SQLITE_OPEN_READONLY);
    sqlite3_limit(database.get(), SQLITE_LIMIT_SQL_LENGTH, kLongestText);
    sqlite3_limit(database.get(), SQLITE_LIMIT_LENGTH, kLongestText);
    sqlite3_set_authorizer(database.get(), &AllowOnlyReading, nullptr);
    sqlite3_limit(database.get(), SQLITE_LIMIT_LIKE_PATTERN_LENGTH, kLongestPattern);
    using Clock = std::chrono::steady_clock;
    Clock::time_point end = Clock::now() + kLongestRun;
    const auto isOver = [](void* until) { return Clock::now() > *static_cast<Clock::time_point*>(until) ? 1 : 0; };
    sqlite3_progress_handler(database.get(), kMostSteps, isOver, &end);
    SQLiteResult result;
    return Run(database.get(), "Remote", statement, {}, &result) ? result : SQLiteResult();
}

}  // namespace game
