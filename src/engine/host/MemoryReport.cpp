#include "engine/host/MemoryReport.h"

#include <fmt/format.h>
#include <malloc.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/host/ScriptCommands.h"

namespace engine {
namespace {

std::vector<std::string (*)()>& All() {
    static std::vector<std::string (*)()> all;  // complete before main
    return all;
}

std::size_t ResidentBytes() {
    std::size_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;  // in pages
    return resident * static_cast<std::size_t>(::sysconf(_SC_PAGESIZE));
}

void Report(std::span<const std::string> words) {
    const struct mallinfo2 heap = ::mallinfo2();
    std::string line = fmt::format("memory {}: {} MB, of them {} in use on the heap", Join(words, " "),
                                   ResidentBytes() >> 20, (heap.uordblks + heap.hblkhd) >> 20);
    for (const auto report : All()) line += "; " + report();
    Log(line);
}
const bool added = AddScriptCommand("memory", &Report);

}  // namespace

bool ReportsMemory(std::string (*report)()) {
    All().push_back(report);
    return true;
}

}  // namespace engine
