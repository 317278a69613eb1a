#pragma once
#include "engine/time/Task.h"

namespace game {

// Adds rows for the songs in the player's profile to the event database, so that conditions on past behaviour also hold
// for what happened before there was one. It runs once for each version of the app, and each of its steps once ever.
struct SQLiteEventMigration {
    static engine::Task<> MigrateEvents();                              // a step a frame
    static int CompareVersion(std::string_view a, std::string_view b);  // number by number: 1.10 is after 1.9
};

}  // namespace game
