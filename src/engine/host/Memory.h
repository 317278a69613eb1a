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
// Between two screens: the GPU keeps no atlas page that is empty.
void GiveFreedMemoryBack();
// Once a screen has opened that the player stays on, and for the phone that runs short: what only others needed goes,
// too.
void ForgetOtherScreens();

}  // namespace engine
