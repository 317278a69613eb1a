#pragma once
#include "engine/time/MainQueue.h"

namespace game::vellotap {

// Hands work of other threads to the main one. Unused in the game.
struct MainThread {
    static void Do(std::function<void()> action) {  // runs it in the next frame
        if (action) engine::TheMainQueue().Post(std::move(action));
    }
};

struct SyncContext {
    static void executeSyncAction(const std::function<void()>& action);  // waits until it is done
    static void executeAsyncAction(std::function<void()> action);
    static void executeAction(std::function<void()> action) { executeAsyncAction(std::move(action)); }
};

}  // namespace game::vellotap
