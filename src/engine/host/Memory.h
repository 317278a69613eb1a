#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// The heap is jemalloc's. What was freed stays with the game for some seconds, as a screen that opens wants as much
// again, and then goes back to the system bit by bit, on a thread of its own.
struct HeapUse {
    std::size_t used = 0, reserved = 0;  // bytes
};
HeapUse MeasureHeap();
void UseLargePages();  // for blocks of 8 MB and more; once, before there are any
// For the phone that runs short, and between two screens: the GPU keeps no atlas page that is empty.
void GiveFreedMemoryBack();

}  // namespace engine
