#include "engine/host/Memory.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/sound/Clip.h"
#include "engine/time/LongFrames.h"

#if __has_feature(address_sanitizer)  // it has a heap of its own
#include <sanitizer/allocator_interface.h>
engine::HeapUse engine::MeasureHeap() {
    return {__sanitizer_get_current_allocated_bytes(), __sanitizer_get_heap_size()};
}
void engine::UseLargePages() {}
static void EmptyThreadCache() {}
#else
#include <jemalloc/jemalloc.h>
#include <sys/mman.h>
#include <unistd.h>

// Read before main. More arenas than that keep more holes, fewer let workers wait for each other. What is above the
// threshold is given back at once: backdrops are, but not a video's pictures, as the next one wants the same memory.
// The cache of a thread keeps blocks of up to 160 kB: creating the window takes and frees hundreds of them.
const char* malloc_conf =
    "narenas:4,background_thread:true,dirty_decay_ms:3000,muzzy_decay_ms:0,oversize_threshold:8388608,"
    "tcache_max:163840";

engine::HeapUse engine::MeasureHeap() {
    std::uint64_t now = 1;
    ::mallctl("epoch", nullptr, nullptr, &now, sizeof now);  // counts anew
    const auto read = [](const char* count) {
        std::size_t bytes = 0, size = sizeof bytes;
        ::mallctl(count, &bytes, &size, nullptr, 0);
        return bytes;
    };
    return {read("stats.allocated"), read("stats.resident")};
}

// In pages of 4 kB the first touch of a large picture's memory takes longer than decoding it. jemalloc has a region of
// its own for such blocks, where the next ones take the place of this first one, of which nothing is touched.
void engine::UseLargePages() {
    constexpr std::size_t kRegion = 1 << 30;
    const auto page = static_cast<std::size_t>(::sysconf(_SC_PAGESIZE));
    void* region = std::malloc(kRegion);
    if (!region) return;
    const std::uintptr_t first = (reinterpret_cast<std::uintptr_t>(region) + page - 1) / page * page;
    ::madvise(reinterpret_cast<void*>(first), kRegion - page, MADV_HUGEPAGE);
    std::free(region);
}

static void EmptyThreadCache() { ::mallctl("thread.tcache.flush", nullptr, nullptr, nullptr, 0); }
#endif

namespace engine {

void GiveFreedMemoryBack() {
    const Timed timed("giving memory back");
    if (TheGpu().Ready()) TheGpu().Places().DropEmptyPages();
    EmptyThreadCache();
}
void ForgetOtherScreens() {
    GiveFreedMemoryBack();
    TheGpu().DropUnusedShaders();
    Clip::RestSilent();
}

}  // namespace engine
