#include "game/gameplay/judging/pieces/TestPerformance.h"

#include <charconv>
#include <stdexcept>

#include "engine/draw/Screen.h"
#include "engine/ui/widgets/TextField.h"

namespace game {

void TestPerformance::OnFrame() {
    volatile int seen = 0;  // or nobody would ask
    for (int i = 0; i < count; ++i) seen = engine::TheScreen().width + engine::TheScreen().height;
    static_cast<void>(seen);
}

void TestPerformance::OnChangeCount(const std::string& val) {
    int number = 0;
    const char* const end = val.data() + val.size();
    const auto [stop, error] = std::from_chars(val.data(), end, number);
    if (error != std::errc() || stop != end) throw std::invalid_argument("not a number: " + val);
    count = number;
}

}  // namespace game
