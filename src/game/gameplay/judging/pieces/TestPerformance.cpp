#include "game/gameplay/judging/pieces/TestPerformance.h"

#include <stdexcept>

#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Screen.h"

namespace game {

void TestPerformance::OnFrame() {
    volatile int seen = 0;  // volatile: the compiler must not drop the loop
    for (int i = 0; i < count; ++i) seen = engine::TheScreen().width + engine::TheScreen().height;
    static_cast<void>(seen);
}

void TestPerformance::OnChangeCount(const std::string& val) {
    const auto number = engine::ParseNumber<int>(val);
    if (!number) throw std::invalid_argument("not a number: " + val);
    count = *number;
}

}  // namespace game
