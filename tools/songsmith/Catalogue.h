#pragma once

#include <filesystem>
#include <string>

namespace songsmith {

// "ode-to-joy.mid", "ode-to-joy.hard.mid"
std::string chartFileName(const std::string& song, const std::string& chart);

int writeSheets(const std::filesystem::path& songs, const std::filesystem::path& grooves,
                const std::filesystem::path& folder);
int printTable(const std::filesystem::path& songs, const std::filesystem::path& grooves,
               const std::filesystem::path& folder);

}  // namespace songsmith
