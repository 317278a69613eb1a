#pragma once
#include <mutex>

#include "engine/base/PerRun.h"
#include "engine/time/Task.h"

namespace engine {

// Hands work to the main thread. It is done at the start of a frame, in the order posted; what is posted meanwhile
// waits for the next one. An error is logged and ends only its own action.
class MainQueue {
public:
    MainQueue();
    void Post(std::function<void()> action);      // from any thread
    void Continue(std::function<void()> action);  // at once when already on the main thread
    void Drain();
    static bool OnMainThread();
    static bool Made();  // in this run; a thread of its own must not be the first to ask for it

private:
    std::mutex lock_;
    std::vector<std::function<void()>> actions_;
};

MainQueue& TheMainQueue();

}  // namespace engine
