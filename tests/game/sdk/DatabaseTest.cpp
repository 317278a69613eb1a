#include <sys/wait.h>

#include <ctime>
#include <fstream>

#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/sdk/SQLiteService.h"
#include "game/sdk/database/SQLiteDBCleaner.h"
#include "game/sdk/database/SQLiteEventMigration.h"
#include "game/sdk/database/SQLiteTableEvent.h"
#include "game/sdk/database/SQLiteTables.h"

using namespace game;

namespace {

struct Database : PlayerRun {
    static std::string Rows(const std::string& query) { return SQLiteService().ExecuteQuery(query).ToStringFull(); }
    static int Count(const std::string& table) {
        return SQLiteService().ExecuteQuery("select count(*) from " + table).GetIntValueInRow(0, 0);
    }
    engine::LogCapture log;
};

TEST_F(Database, KeepsSongEventsInColumnsAndOthersAsJson) {
    EXPECT_EQ(Count("song_start"), std::numeric_limits<int>::min());
    SQLiteTableEvent::Insert("song_start", {{{"song_id", "7"},
                                             {"song_name", "It's {a}, b"},
                                             {"level", 3},
                                             {"accuracy", "[1, 2]"},
                                             {"detailed_song_location", "x"}}});
    SQLiteTableEvent::Insert("click", {{{"on", true}, {"share", 0.1f}}});
    SQLiteTableEvent::Insert("bare", std::nullopt);
    SQLiteTableEvent::Insert("Open_scene", std::nullopt);
    SQLiteTableEvent::Insert("song_start", std::nullopt);
    EXPECT_EQ(Rows("select song_id, song_name, location, otherParamsJson from song_start"),
              "7\tIt's {a}, b\t\t{\"level\":3,\"accuracy\":\"[1, 2]\"}\n\n");
    EXPECT_EQ(Rows("select name, paramsJson from OtherEvents"), "click\t{\"on\":true,\"share\":0.1}\n\nbare\t\n\n");
    EXPECT_EQ(Rows("select id from OtherEvents where name = \u2018bare\u2019"), "2\n\n");
    Frames();
    EXPECT_TRUE(log.Has("DBAction execution failed"));
}

TEST_F(Database, LetsSqlFromOutsideOnlyRead) {
    EXPECT_EQ(SQLiteService().ExecuteRemoteQuery("select 1").rows.size(), 1u) << "before there is a file";
    SQLiteTableEvent::Insert("click", {{{"n", 5}}});
    const auto ask = [](const std::string& query) {
        return SQLiteService().ExecuteRemoteQuery(query).GetValueInRow(0, 0);
    };
    EXPECT_EQ(ask("SELECT MAX(json_extract(paramsJson, '$.n')) FROM OtherEvents WHERE name LIKE 'cl%' AND utcDateTime "
                  "> date('now', '-1 day');"),
              "5");
    EXPECT_EQ(SQLiteService().ExecuteRemoteQuery("SELECT round(0.6), 0.25").ToStringFull(), "1\t0.25\n\n");
    for (const std::string& query : std::vector<std::string>{
             "DELETE FROM OtherEvents RETURNING 1", "select 1; DELETE FROM OtherEvents", "PRAGMA user_version",
             "ATTACH '" + folder + "/other' AS other", "VACUUM INTO '" + folder + "/other'",
             "select printf('%.9999999c', 'x')", "select hex(fts3_tokenizer('simple'))",
             "select * from pragma_database_list",
             "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT count(*) FROM n"}) {
        EXPECT_EQ(ask(query), "") << query;
    }
    EXPECT_EQ(Count("OtherEvents"), 1);
    EXPECT_FALSE(std::filesystem::exists(folder + "/other"));
}

TEST_F(Database, SqlFromOutsideEndsSoon) {
    const std::string text(40'000, 'a'), many = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) ";
    const std::clock_t begin = std::clock();  // others may need the processor, too
    for (const std::string& query :
         {"select '" + text + "' like '%" + text + "b'", many + "select count(*) from n where i like '%1%2%3%'"}) {
        EXPECT_EQ(SQLiteService().ExecuteRemoteQuery(query).GetValueInRow(0, 0), "");
    }
    EXPECT_LT(std::clock() - begin, 8 * CLOCKS_PER_SEC / 10);
}

TEST_F(Database, IsSetAsideWhenDamaged) {
    std::ofstream(SQLiteService::DBConnectionString()) << std::string(5000, 'x');
    EXPECT_LT(Count("OtherEvents"), 0);
    SQLiteTableEvent::Insert("click", std::nullopt);
    EXPECT_EQ(Count("OtherEvents"), 1);
    EXPECT_EQ(std::filesystem::file_size(SQLiteService::DBConnectionString() + ".damaged"), 5000u);
}

TEST_F(Database, IsWholeAfterAKill) {
    for (const int milliseconds : {3, 20, 60}) {
        engine::PerRunBase::EndRun();  // no thread may be running in a fork
        const pid_t writer = fork();
        TestRun::Begin();
        while (writer == 0) {
            SQLiteTableEvent::InsertMany("song_start", std::vector(10, AnalyticsParameters{{"song_id", "1"}}));
            SQLiteDBActionCoroutine::WaitUntilWritten();
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        EXPECT_EQ(Rows("PRAGMA integrity_check"), "ok\n\n");
        EXPECT_EQ(std::max(Count("song_start"), 0) % 10, 0);
    }
}

TEST_F(Database, KeepsOneRowForANotificationAndItsTime) {
    SQLiteTableLocalNotification::InsertOrUpdateIfExist({"gift", 0, 100, 1, 0, false});
    SQLiteTableLocalNotification::InsertOrUpdateIfExist({"gift", 0, 200, 1, 0, false});
    SQLiteTableLocalNotification::InsertOrUpdateIfExist({"gift", 0, 100, 1, 5, true});
    EXPECT_EQ(Rows("select id, eventLogged from LocalNotification"), "1\tTrue\n\n2\tFalse\n\n");
    const auto unlogged = SQLiteTableLocalNotification::GetAllUnloggedNotification();
    ASSERT_EQ(unlogged.size(), 1u);
    EXPECT_EQ(unlogged[0].expectedShowTimeUnix, 200);
}

TEST_F(Database, IsCleanedByAKeyOnceItIsLargeEnough) {
    for (int i = 0; i < 300; ++i) SQLiteTableEvent::Insert("click", {{{"text", std::string(200, 'x')}}});
    NextRun();
    const std::int64_t size = SQLiteDBCleaner::GetDBFileSizeInKB();
    const auto clean = [](std::int64_t threshold, const std::string& key) {
        Do("config", {"{'sqliteDBCleanConfig': {'sizeExceedKB': " + std::to_string(threshold) + ", 'handleQuery': '" +
                      key + "'}}"});
        SQLiteDBCleaner::CheckCleanDB();
    };
    clean(size + 1, "all_other_events");
    clean(size, "DELETE FROM OtherEvents");
    EXPECT_EQ(Count("OtherEvents"), 300);
    clean(size, "all_other_events");
    EXPECT_EQ(Noted("check_clean_sqlite_done result=success"), 1);
    EXPECT_LT(SQLiteDBCleaner::GetDBFileSizeInKB(), size / 4);
}

TEST_F(Database, IsSeededWithThePlayersPastOnce) {
    const SongList songs = Catalogue(3);
    for (const auto& [song, stars] : {std::pair{songs[0], 0}, {songs[1], 1}, {songs[2], 3}}) {
        Player().SetSongData(song->IdToString(),
                             std::make_shared<PlayerSongModel>(song->id, 0, stars, 0, 0, false, song->zrmID));
    }
    SQLiteTableEvent::Insert("song_start", {{{"song_id", "2"}}});
    Service().SetTutorialDone(true);
    for (int version = 0; version < 2; ++version) {
        engine::ThePreferences().Delete("PREF_LAST_APP_VERSION");
        SQLiteEventMigration::MigrateEvents();
        Frames(12);
        for (const auto& [table, rows] :
             {std::pair{"song_start", 3}, {"song_click", 3}, {"me_start", 2}, {"song_end", 1}}) {
            EXPECT_EQ(Count(table), rows) << table;
        }
    }
    EXPECT_GT(SQLiteEventMigration::CompareVersion("1.10", "1.9"), 0);
    EXPECT_EQ(SQLiteEventMigration::CompareVersion("1.2", "01.002.0"), 0);
}

}  // namespace
