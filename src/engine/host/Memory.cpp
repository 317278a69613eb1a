#include "engine/host/Memory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>

#include "engine/draw/Gpu.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/time/LongFrames.h"
#include "engine/time/Workers.h"

namespace engine {
namespace {

constexpr std::size_t kMegabyte = 1 << 20, kHeap = 1024 * kMegabyte;

// Asks the system for the heap's memory in pages of 2 MB. In those of 4 kB, the first touch of a large picture's
// memory can take longer than decoding it.
void UseLargePages() {
#if !__has_feature(address_sanitizer)  // it has a heap of its own
    constexpr std::size_t kPage = 4096;
    ::mallopt(M_MMAP_MAX, 0);  // what is taken now is the heap's free end, of which nothing is touched
    void* end = std::malloc(kHeap);
    ::mallopt(M_MMAP_MAX, 65536);
    if (!end) return;
    const std::uintptr_t first = (reinterpret_cast<std::uintptr_t>(end) + kPage - 1) / kPage * kPage;
    ::madvise(reinterpret_cast<void*>(first), kHeap - kPage, MADV_HUGEPAGE);
    std::free(end);
#endif
}

}  // namespace

void KeepFreedMemory() {
    ::mallopt(M_ARENA_MAX, 1);  // workers, too, reuse what is there
    ::mallopt(M_MMAP_THRESHOLD, 32 * kMegabyte);
    ::mallopt(M_TRIM_THRESHOLD, 2 * kHeap - 1);
    UseLargePages();
}

void GiveFreedMemoryBack() {
    const Timed timed("giving memory back");
    if (TheGpu().Ready()) TheGpu().Places().DropEmptyPages();
    TheWorkers().Run([] { ::malloc_trim(0); }).Then(&UseLargePages);  // the former takes 10 ms and more
}

}  // namespace engine
