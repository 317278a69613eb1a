#pragma once
#include "engine/base/Prelude.h"

namespace engine {

struct MemoryHeld {
    std::string text;
    std::size_t pictures = 0;  // bytes that all pictures take once they are drawn: without a window none is
};

// Whoever holds much memory tells here what it is for; the line "do memory WHEN" of a play script writes it all down:
//
//     memory home: 262 MB, of them 205 in use on the heap; 412 textures, 3 MB of pixels; ...
//
// "do memory WHEN within 5 of EARLIER" fails when more than 5 MB more are in use on the heap, or held in pictures, than
// were then. What the allocator keeps for later does not count.
//
// In the holder's .cpp: static const bool reports = ReportsMemory([] { return MemoryHeld{fmt::format(...)}; });
bool ReportsMemory(MemoryHeld (*report)());

}  // namespace engine
