#pragma once
#include "engine/base/types/Type.h"

namespace game {

// The section "sqliteDBCleanConfig" of the remote configuration.
struct SQLiteDBCleanConfig {
    int sizeExceedKB = 0;     // below 1: never
    std::string handleQuery;  // the key of one of the cleaner's own statements, never SQL
    DESCRIBED(SQLiteDBCleanConfig, sizeExceedKB, handleQuery)
};

// Deletes old rows from the event database once the file has grown too large.
struct SQLiteDBCleaner {
    static void CheckCleanDB();
    static std::int64_t GetDBFileSizeInKB();  // -1 without a file
};

}  // namespace game
