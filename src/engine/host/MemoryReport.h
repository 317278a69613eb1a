#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Whoever holds much memory tells here what it is for; the line "do memory WHEN" of a play script writes it all down:
//
//     memory home: 262 MB, of them 205 in use on the heap; 412 textures, 3 MB of pixels; ...
//
// In the holder's .cpp: static const bool reports = ReportsMemory([] { return fmt::format(...); });
bool ReportsMemory(std::string (*report)());

}  // namespace engine
