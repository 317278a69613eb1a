#pragma once
#include <string>
#include <vector>

// What only developers do with the game's texts.
namespace game::LocalizationData {

std::vector<std::string> Keys();  // of the language and English, in their order

// Takes the texts of a table in place of the game's own until the run ends: a line for each key, a column for each
// language, whose names stand in the first line behind "KEY". False, and all stays as it was, when it is none.
bool LoadCSV(std::string_view table);

}  // namespace game::LocalizationData
