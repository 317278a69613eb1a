#include "engine/host/Memory.h"

#include <malloc.h>

namespace engine {

void KeepFreedMemory() {
    constexpr int kMegabyte = 1 << 20;
    ::mallopt(M_MMAP_THRESHOLD, 4 * kMegabyte);  // larger blocks, such as songs and skies, go back at once
    ::mallopt(M_TRIM_THRESHOLD, 16 * kMegabyte);
}

void GiveFreedMemoryBack() { ::malloc_trim(0); }

}  // namespace engine
