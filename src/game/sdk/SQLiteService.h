#pragma once
#include "engine/base/types/Argument.h"

struct sqlite3;

namespace game {

// The rows of a query, every cell as text. Null is empty; a column declared BOOLEAN reads "True" or "False".
struct SQLiteResult {
    std::vector<std::vector<std::string>> rows;

    std::vector<std::string> GetRow(int row) const;  // empty when there is none
    std::string GetValueInRow(int row, int column) const;
    int GetIntValueInRow(int row, int column) const;  // the smallest int without such a cell, 0 when it is no number
    std::int64_t GetLongValueInRow(int row, int column) const;
    bool GetBoolValueInRow(int row, int column) const;  // only "True" is
    std::string ToStringFull() const;                   // tabs between cells, an empty line after each row
};

// Runs SQL on the event database, "EVENT_DB" in the data folder (docs/analytics.md lists its tables).
//
//     SQLiteService().ExecuteQuery("select count(*) from song_start where song_id = ?", {id}).GetIntValueInRow(0, 0)
//
// Everything is synchronous and sees all events that were stored before. A failure is logged and gives the rows so
// far, or a count of 0. An event's table exists only after its first event.
class SQLiteService {
public:
    using Values = std::vector<engine::Argument>;  // bound to the statement's question marks
    static constexpr const char* DATABASE_NAME = "EVENT_DB";

    SQLiteService();
    static std::string DBConnectionString();  // the file's path
    static void SetDatabasePathNative();      // tells the phone's side of the app where that is

    SQLiteResult ExecuteQuery(std::string_view statement, const Values& values = {});
    void ExecuteQuery(std::string_view statement, const std::function<void(const SQLiteResult&)>& callback,
                      const Values& values = {});
    int ExecuteNonQuery(std::string_view statement, const Values& values = {});  // the number of changed rows
    void ExecuteNonQuery(std::string_view statement, const std::function<void(int)>& callback,
                         const Values& values = {});
    void Vacuum();
    bool HasFailed() const { return hasFailed_; }  // the last statement

    // For SQL from outside, such as a popup's condition: one SELECT with harmless functions, stopped after about 50 ms.
    // Anything else gives no rows.
    SQLiteResult ExecuteRemoteQuery(std::string_view statement);

    static std::string CleanUpQueryString(std::string_view text);  // typographic quotes become plain ones

private:
    friend class SQLiteDBActionCoroutine;
    friend class SQLiteTableEvent;
    using Connection = std::shared_ptr<sqlite3>;
    explicit SQLiteService(std::string path) : path_(std::move(path)), isWorkers_(true) {}

    Connection Open();
    // False after a failure, which is logged with `operation` before it.
    bool Run(sqlite3* database, const char* operation, std::string_view statement, const Values& values,
             SQLiteResult* result);

    int Change(const char* operation, std::string_view statement, const Values& values);

    std::string path_;
    bool isWorkers_ = false;  // the write queue's: it keeps its connection, and knows the tables it has made
    Connection kept_;
    std::set<std::string> createdTables_;
    bool isDamaged_ = false, hasFailed_ = false;
};

}  // namespace game
