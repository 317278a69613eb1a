#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct SQLiteResult {
    std::vector<std::vector<std::string>> rows;
    int GetIntValueInRow(int row, int column) const;  // the smallest int without such a cell, 0 when it is no number
};

// Asks about the events that analytics has recorded on this device. Only their numbers are kept so far, so the one
// statement it knows is "select count(*) from EVENT". Any other, and an event that never was, answers no rows.
struct SQLiteService {
    void ExecuteQuery(std::string_view statement, const std::function<void(const SQLiteResult&)>& callback) const;
};

}  // namespace game
