#pragma once
#include "engine/time/MainQueue.h"

namespace game {

// Hands an action to the main thread, from any thread; it runs with the next frame.
struct MainThread {
    static void Do(std::function<void()> action) { engine::TheMainQueue().Post(std::move(action)); }
};

}  // namespace game
