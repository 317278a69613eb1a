#include "engine/scene/StartUp.h"

#include "engine/base/Log.h"

namespace engine {
namespace {

struct Waiting {
    StartPhase phase;
    int order;
    std::string_view file;
    std::uint_least32_t line;
    void (*run)();
    auto Key() const { return std::tuple(phase, order, file, line); }
};
std::vector<Waiting>& AllWaiting() {  // complete before the game starts
    static std::vector<Waiting> all;
    return all;
}

}  // namespace

bool AtStart(StartPhase phase, void (*run)(), int order, std::source_location at) {
    auto& all = AllWaiting();
    const Waiting one{phase, order, at.file_name(), at.line(), run};
    all.insert(std::upper_bound(all.begin(), all.end(), one, [](auto& a, auto& b) { return a.Key() < b.Key(); }), one);
    return true;
}
void RunStartPhase(StartPhase phase) {
    for (const Waiting& one : AllWaiting()) {
        if (one.phase != phase) continue;
        try {
            one.run();
        } catch (const std::exception& e) { LogError("a step of the start failed: " + std::string(e.what())); }
    }
}

}  // namespace engine
