#pragma once

#include <filesystem>
#include <string>

#include "Audio.h"

namespace songsmith {

// "ode-to-joy.mid", "ode-to-joy.hard.mid"
std::string chartFileName(const std::string& song, const std::string& chart);

// When the first note is heard, in seconds: where the sound last rises over a fifth of its peak before it reaches half
// of that. What is softer before it, like the breath of a slow instrument, does not count.
double firstHeard(const Audio& audio, double expected);

int writeSheets(const std::filesystem::path& songs, const std::filesystem::path& grooves,
                const std::filesystem::path& folder);
int printTable(const std::filesystem::path& songs, const std::filesystem::path& grooves,
               const std::filesystem::path& folder);

}  // namespace songsmith
