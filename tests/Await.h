#pragma once
#include <chrono>
#include <thread>

#include "engine/time/Errand.h"

// Runs frames until something has come that a worker or a server makes beside them. A busy machine may be very late
// with it.
template <class Test, class Frame>
bool Await(Test isThere, Frame frame) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(5);
    while (!isThere() && std::chrono::steady_clock::now() < end) {
        if (engine::Errand::UnderWay()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        frame();
    }
    return isThere();
}
