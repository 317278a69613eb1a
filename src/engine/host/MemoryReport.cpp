#include "engine/host/MemoryReport.h"

#include <fmt/format.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/host/Memory.h"
#include "engine/host/ScriptCommands.h"

namespace engine {
namespace {

std::vector<MemoryHeld (*)()>& Reports() {
    static std::vector<MemoryHeld (*)()> all;  // complete before main
    return all;
}

struct InUse {
    std::size_t heap = 0, pictures = 0;
};
std::map<std::string, InUse>& Noted() {  // also across a restart
    static std::map<std::string, InUse> noted;
    return noted;
}

std::size_t ResidentBytes() {
    std::size_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;  // in pages
    return resident * static_cast<std::size_t>(::sysconf(_SC_PAGESIZE));
}

std::string Megabytes(std::size_t bytes) { return fmt::format("{:.1f} MB", static_cast<double>(bytes) / (1 << 20)); }

InUse Note(const std::string& when) {
    InUse now{.heap = MeasureHeap().used};
    std::string line =
        fmt::format("memory {}: {} MB, of them {} in use on the heap", when, ResidentBytes() >> 20, now.heap >> 20);
    for (const auto report : Reports()) {
        const MemoryHeld held = report();
        line += "; " + held.text;
        now.pictures += held.pictures;
    }
    Log(line);
    return Noted()[when] = now;
}

void Report(std::span<const std::string> words) {
    const auto within = std::ranges::find(words, "within");
    const InUse now = Note(Join(words.first(static_cast<std::size_t>(within - words.begin())), " "));
    if (within == words.end()) return;
    const auto most = words.end() - within == 4 ? ParseNumber<int>(within[1]) : std::nullopt;
    const auto before = most ? Noted().find(within[3]) : Noted().end();
    if (before == Noted().end()) throw std::invalid_argument("WHEN within MEGABYTES of EARLIER is wanted");
    const auto check = [&](const char* what, std::size_t was, std::size_t is) {
        if (is > was + (static_cast<std::size_t>(*most) << 20))
            throw std::runtime_error(fmt::format("{} {}, {} {}", what, Megabytes(is), before->first, Megabytes(was)));
    };
    check("in use on the heap:", before->second.heap, now.heap);
    check("pictures held:", before->second.pictures, now.pictures);
}
AT_LOAD(AddScriptCommand("memory", &Report));

}  // namespace

bool ReportsMemory(MemoryHeld (*report)()) {
    Reports().push_back(report);
    return true;
}

}  // namespace engine
