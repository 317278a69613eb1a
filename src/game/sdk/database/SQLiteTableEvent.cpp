/*
 * Sorts analytics events into SQLite tables and writes them on a thread of its own. Insert and
 * InsertMany choose the form of the rows and queue closures; one worker takes those that wait,
 * runs them in a transaction and closes the connection after an idle spell. The worker's database
 * service belongs to its thread, while the queue and its two flags are shared under one mutex. If
 * the database turns out damaged, it is moved aside and the batch in hand is run again on a new
 * one, so an action has to bear being run twice.
 */
#include "game/sdk/database/SQLiteTableEvent.h"

#include <sqlite3.h>
#include <condition_variable>
#include <filesystem>
#include <thread>

#include "engine/time/MainQueue.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/sdk/SQLiteService.h"

namespace game {
namespace {

// These names go into SQL statements as table names, where no parameter can be bound, so each has
// to be a plain identifier.
constexpr std::string_view kOrganized[] = {
    "me_result",  "me_start",        "song_ap",         "song_click",       "song_end",
    "song_fail",  "song_impression", "song_result",     "song_revive",      "song_revive_impression",
    "song_start", "song_unlock",     "unique_song_end", "unique_song_start"};
// Names are compared whole and with case. Of the playback session events only start and end are
// held back here; pause, resume and threshold_hit count as other events.
constexpr std::string_view kBlacklist[] = {"Open_scene",
                                           "event_device_system_info",
                                           "Guest_user",
                                           "Wifi_User",
                                           "get_midi_start",
                                           "get_midi_success_zrm",
                                           "parse_midi_start",
                                           "parse_midi_success",
                                           "get_midi_success_s3",
                                           "get_mp3_start",
                                           "get_mp3_success_zrm",
                                           "content_playback_session_start",
                                           "content_playback_session_end"};
// The INSERT below has eight fixed placeholders, for these seven and otherParamsJson. A new column
// needs one more there, and CREATE TABLE IF NOT EXISTS does not add it to a table that a device
// already has.
constexpr std::string_view kSongColumns[] = {"song_id",          "song_zrm_id",    "song_name", "song_mode",
                                             "song_unlock_type", "song_play_type", "location"};

// Closing the connection waits for the disk (about 28 ms), so it stays open through a burst of events.
constexpr std::chrono::seconds kIdleBeforeClosing{2};

// The parameters that no column holds. One that so much as mentions a column's name is left out: readers count on it.
std::string GetOtherFieldsJson(const AnalyticsParameters& parameters) {
    AnalyticsParameters others;
    for (const auto& [key, value] : parameters) {
        // Key and value are searched as one text: a parameter "source" with the value
        // "location_popup" is dropped, because the value contains "location".
        const std::string text = key + ":" + TextOf(value);
        const auto isMentioned = [&](std::string_view column) { return text.find(column) != text.npos; };
        if (std::ranges::none_of(kSongColumns, isMentioned) && !isMentioned("otherParamsJson")) others.Add(key, value);
    }
    return ToJsonText(others);
}

void InsertIntoEventEntityTable(SQLiteService& database, const std::string& event, const AnalyticsParameters& row) {
    std::string declared, names;
    SQLiteService::Values values;
    for (const std::string_view column : kSongColumns) {
        declared.append(column).append(" TEXT, ");
        names.append(column).append(", ");
        values.emplace_back(TextOf(row.Or(column, {})));
    }
    values.emplace_back(GetOtherFieldsJson(row));
    SQLiteTableEvent::CheckCreateTable(
        database, event, "utcDateTime DATETIME DEFAULT CURRENT_TIMESTAMP, " + declared + "otherParamsJson TEXT");
    // utcDateTime is not named, so SQLite fills in the moment of writing, not that of the call.
    database.ExecuteNonQuery("INSERT INTO " + event + " (" + names + "otherParamsJson) VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
                             values);
}

void InsertIntoOtherEvents(SQLiteService& database, const std::string& event, const std::string& json) {
    SQLiteTableEvent::CheckCreateTable(database, SQLiteTableEvent::TABLE_OTHER_EVENTS,
                                       "name TEXT, paramsJson TEXT, utcDateTime DATETIME DEFAULT CURRENT_TIMESTAMP");
    database.ExecuteNonQuery("INSERT INTO OtherEvents (name, paramsJson) VALUES (?, ?)", {event, json});
}

}  // namespace

class SQLiteDBActionCoroutine::Worker {
public:
    static inline const engine::PerRun<Worker> one;

    Worker() : database_(SQLiteService::DBConnectionString()) {
        engine::TheMainQueue();  // carries this thread's log lines, so it has to outlive it
        thread_ = std::thread([this] { Run(); });
    }
    // Work that still waits is written first: Take hands it over even when closing, and only the
    // empty batch after it ends the thread.
    ~Worker() {
        Change([this] { isClosing_ = true; });
        thread_.join();
    }
    void Add(DBAction action) {
        Change([&] { waiting_.push_back(std::move(action)); });
    }
    void WaitUntilWritten() {
        std::unique_lock lock(lock_);
        changed_.wait(lock, [this] { return waiting_.empty() && !isWriting_; });
    }

private:
    // The worker and the callers of WaitUntilWritten sleep on the same condition variable, so all
    // are notified; waking one alone could pick the wrong one.
    template <class F>
    void Change(F change) {
        {
            const std::lock_guard lock(lock_);
            change();
        }
        changed_.notify_all();
    }

    void Run() {
        for (std::vector<DBAction> batch = Take(); !batch.empty(); batch = Take()) {
            Write(batch);
            // The whole batch is repeated, not just its rest, because the new file holds nothing
            // of it. There is one repeat at most for a batch.
            if (database_.isDamaged_) {
                SetAside();
                Write(batch);
            }
            Change([this] { isWriting_ = false; });
        }
        database_.kept_.reset();
    }

    // Empty when the run is over.
    std::vector<DBAction> Take() {
        const auto hasWork = [this] { return !waiting_.empty() || isClosing_; };
        std::unique_lock lock(lock_);
        // The lock is released while the connection closes, so that Add does not wait for the
        // disk. Actions added meanwhile are not missed, since the second wait checks hasWork
        // before it sleeps.
        if (!changed_.wait_for(lock, kIdleBeforeClosing, hasWork)) {
            lock.unlock();
            database_.kept_.reset();
            lock.lock();
            changed_.wait(lock, hasWork);
        }
        // Set under the same lock that empties the queue. Otherwise WaitUntilWritten could find
        // the queue empty before the batch is written and return too early.
        isWriting_ = !waiting_.empty();
        return std::exchange(waiting_, {});
    }

    void Write(const std::vector<DBAction>& batch) {
        database_.ExecuteNonQuery("BEGIN IMMEDIATE");
        for (const DBAction& action : batch) {
            if (database_.isDamaged_) return;
            // An action that throws does not stop the others. Nothing is rolled back for it, so
            // rows it wrote before throwing stay in the transaction.
            try {
                action(database_);
            } catch (const std::exception& error) {
                engine::LogError(std::string("[SQLiteDBActionCoroutine] DBAction execution failed: ") + error.what());
            }
        }
        // A full or failing disk ends the transaction by itself.
        if (!sqlite3_get_autocommit(database_.Open().get())) database_.ExecuteNonQuery("COMMIT");
    }

    void SetAside() {
        const std::string path = database_.path_;
        // The old service has to go before the files are renamed, and its list of created tables
        // with it, or the repeat would take the tables for present in the new file.
        database_ = SQLiteService(path);
        std::error_code ignored;
        // For "a.db" this gives "a.db.damaged" and "a.db.damaged-wal", names that still belong
        // together for SQLite. The side files may not exist, hence the ignored errors.
        for (const char* part : {"", "-wal", "-shm"})
            std::filesystem::rename(path + part, path + ".damaged" + part, ignored);
        engine::LogWarning("the event database was damaged and has been set aside");
    }

    SQLiteService database_;  // the thread's own
    std::mutex lock_;
    std::condition_variable changed_;
    std::vector<DBAction> waiting_;
    bool isWriting_ = false, isClosing_ = false;
    std::thread thread_;
};

void SQLiteDBActionCoroutine::Enqueue(DBAction action) { Worker::one->Add(std::move(action)); }
void SQLiteDBActionCoroutine::WaitUntilWritten() {
    // A run that has queued nothing has no worker, and waiting must not start one.
    if (Worker::one.Made()) Worker::one->WaitUntilWritten();
}

bool SQLiteTableEvent::IsOrganizedEvent(std::string_view name) { return std::ranges::count(kOrganized, name) > 0; }
bool SQLiteTableEvent::IsInBlacklist(std::string_view name) { return std::ranges::count(kBlacklist, name) > 0; }

void SQLiteTableEvent::Insert(std::string eventName, std::optional<AnalyticsParameters> parameters) {
    if (IsInBlacklist(eventName)) return;
    SQLiteDBActionCoroutine::Enqueue(
        [event = std::move(eventName), row = std::move(parameters)](SQLiteService& database) {
            // Without parameters, an event for OtherEvents gets an empty paramsJson, while one
            // with its own table is refused. The exception is raised on the worker and logged by
            // Write, so the caller does not learn of it.
            if (!IsOrganizedEvent(event)) InsertIntoOtherEvents(database, event, row ? ToJsonText(*row) : "");
            else if (row) InsertIntoEventEntityTable(database, event, *row);
            else throw std::invalid_argument(event + " has no parameters");
        });
}

void SQLiteTableEvent::InsertMany(std::string eventName, std::vector<AnalyticsParameters> rows) {
    // The blacklist needs no check here, as the two lists share no name.
    if (!IsOrganizedEvent(eventName) || rows.empty()) return;
    SQLiteDBActionCoroutine::Enqueue([event = std::move(eventName), rows = std::move(rows)](SQLiteService& database) {
        for (const AnalyticsParameters& row : rows) InsertIntoEventEntityTable(database, event, row);
    });
}

void SQLiteTableEvent::CheckCreateTable(SQLiteService& database, const std::string& table, const std::string& columns) {
    if (database.createdTables_.contains(table)) return;
    const std::string statement =
        "CREATE TABLE IF NOT EXISTS " + table + " ( id INTEGER PRIMARY KEY, " + columns + " )";
    if (database.Run(database.Open().get(), "ExecuteNonQuery1", statement, {}, nullptr)) {
        database.createdTables_.insert(table);
    }
}

}  // namespace game
