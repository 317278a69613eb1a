/*
 * Keeps user properties and notifications in SQLite, one row for each key or each pair of id and
 * show time. Writes go through the write queue and create their table when needed. The query runs
 * on the caller's thread with a service of its own, so it does not see entries that still wait in
 * the queue.
 */
#include "game/sdk/database/SQLiteTables.h"

#include "game/sdk/SQLiteService.h"
#include "game/sdk/database/SQLiteTableEvent.h"

namespace game {

void SQLiteTableUserProperties::InsertOrReplace(UserPropertiesEntity entity) {
    SQLiteDBActionCoroutine::Enqueue([entity = std::move(entity)](SQLiteService& database) {
        SQLiteTableEvent::CheckCreateTable(database, "UserProps", "key TEXT, value TEXT");
        // The table has no unique index on key; the inner SELECT does that work. If the key is in
        // row 3, that row is replaced; if it is new, the SELECT gives NULL and SQLite assigns an
        // id.
        database.ExecuteNonQuery(
            "INSERT OR REPLACE INTO UserProps (id, key, value) VALUES ((SELECT id FROM UserProps WHERE key = ?1), ?1, "
            "?2)",
            {entity.key, entity.value});
    });
}

void SQLiteTableLocalNotification::InsertOrUpdateIfExist(LocalNotificationEntity entity) {
    SQLiteDBActionCoroutine::Enqueue([entity = std::move(entity)](SQLiteService& database) {
        SQLiteTableEvent::CheckCreateTable(database, "LocalNotification",
                                           "notificationId TEXT, clonedId INTEGER, expectedShowTimeUnix INTEGER, "
                                           "scheduleTimeUnix INTEGER, receiveTimeUnix INTEGER, eventLogged BOOLEAN");
        // The values go in by position, id first, so they have to follow the column order above.
        database.ExecuteNonQuery(
            "INSERT OR REPLACE INTO LocalNotification VALUES ((SELECT id FROM LocalNotification "
            "WHERE notificationId = ?1 AND expectedShowTimeUnix = ?3), ?1, ?2, ?3, ?4, ?5, ?6)",
            {entity.notificationId, entity.clonedId, entity.expectedShowTimeUnix, entity.scheduleTimeUnix,
             entity.receiveTimeUnix, entity.eventLogged});
    });
}

std::vector<LocalNotificationEntity> SQLiteTableLocalNotification::GetAllUnloggedNotification() {
    const SQLiteResult result =
        SQLiteService().ExecuteQuery("SELECT * FROM LocalNotification WHERE eventLogged = FALSE");
    std::vector<LocalNotificationEntity> entities;
    for (int row = 0; row < std::ssize(result.rows); ++row) {
        // Column 0 is the id, so the entity's fields start at 1.
        entities.push_back({result.GetValueInRow(row, 1), result.GetIntValueInRow(row, 2),
                            result.GetLongValueInRow(row, 3), result.GetLongValueInRow(row, 4),
                            result.GetLongValueInRow(row, 5), result.GetBoolValueInRow(row, 6)});
    }
    return entities;
}

}  // namespace game
