/*
 * Finds the beginning of a week, and adds to a list without doubles.
 */
#include "game/kit/utilities/Extensions.h"

namespace game {

engine::DateTime StartOfWeek(engine::DateTime day, int startOfWeek) {
    // The 7 keeps the sum from going below zero: for a Sunday (0) in weeks from Monday (1), (7 + 0
    // - 1) % 7 goes back 6 days.
    return (day - engine::TimeSpan::FromDays((7 + day.DayOfWeek() - startOfWeek) % 7)).Date();
}

void AddMissing(std::vector<std::string>& list, const std::string& item) {
    if (std::ranges::find(list, item) == list.end()) list.push_back(item);
}

}  // namespace game
