#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Reads a sheet whose columns stand in the order of a record's fields, parted by tabs. The first line is a heading;
// empty lines and those that begin with // say nothing. Fields say what an empty cell means, and whether the line may
// end before them; anything else that does not fit throws, with the line and the column.
void ReadSheet(std::string_view content, const engine::Type& record, engine::FunctionRef<void*()> next);

std::string BuiltInSheet(const std::string& assetPath);  // throws when the game has none there
void LogSheetFault(const std::string& table, const std::string& fault);

}  // namespace game
