#pragma once
#include "engine/base/DateTime.h"

namespace game {

// Unused in the game.
// Midnight of the day that begins the week; days count from Sunday, 0.
engine::DateTime StartOfWeek(engine::DateTime day, int startOfWeek);
void AddMissing(std::vector<std::string>& list, const std::string& item);

}  // namespace game
