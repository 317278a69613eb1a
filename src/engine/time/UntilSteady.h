#pragma once
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"

namespace engine {

// Waits until `test` has held for so many seconds without a break.
//
//     co_await UntilSteady(0.5, &QuietScreen::IsQuiet);
template <class F>
auto UntilSteady(double seconds, F test) {
    return Until([seconds, test = std::move(test), held = 0.0]() mutable {
        held = test() ? held + TheClock().unscaledDelta : 0;
        return held >= seconds;
    });
}

}  // namespace engine
