#pragma once
// Writing to the event database, away from the main thread.
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

class SQLiteService;

// The write queue: one worker thread runs the actions in order, those that wait together in one transaction. What
// still waits when the run ends is written then.
class SQLiteDBActionCoroutine {
public:
    using DBAction = std::function<void(SQLiteService& database)>;
    static void Enqueue(DBAction action);
    static void WaitUntilWritten();

private:
    class Worker;
};

// The tables of events. Fourteen events about songs have one each, with a column for each song attribute; all others
// are rows of OtherEvents.
class SQLiteTableEvent {
public:
    static constexpr const char* TABLE_OTHER_EVENTS = "OtherEvents";

    // Both return at once.
    static void Insert(std::string eventName, std::optional<AnalyticsParameters> parameters);
    // Only for events that have a table of their own.
    static void InsertMany(std::string eventName, std::vector<AnalyticsParameters> rows);

    static bool IsOrganizedEvent(std::string_view name);
    static bool IsInBlacklist(std::string_view name);

    // For actions of the queue: runs the statement unless that has succeeded before.
    static void CheckCreateTable(SQLiteService& database, const std::string& table, const std::string& columns);
};

}  // namespace game
