#pragma once
// The event database's two tables that hold no events.
#include "engine/base/Prelude.h"

namespace game {

struct UserPropertiesEntity {
    std::string key, value;
};

// UserProps: a row for each key.
struct SQLiteTableUserProperties {
    // Callers hand in properties here, but none are kept.
    static void InsertOrUpdateIfExist(const UserPropertiesEntity&) {}
    static void InsertOrReplace(UserPropertiesEntity entity);  // through the write queue
};

struct LocalNotificationEntity {
    std::string notificationId;
    int clonedId = 0;  // tells apart the times of a notification that is scheduled several times
    std::int64_t expectedShowTimeUnix = 0, scheduleTimeUnix = 0, receiveTimeUnix = 0;
    bool eventLogged = false;
};

// LocalNotification: a row for each id and time to be shown. Unused in the game.
struct SQLiteTableLocalNotification {
    static void InsertOrUpdateIfExist(LocalNotificationEntity entity);  // through the write queue
    static std::vector<LocalNotificationEntity> GetAllUnloggedNotification();
};

}  // namespace game
