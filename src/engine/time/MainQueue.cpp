#include "engine/time/MainQueue.h"

#include <thread>

#include "engine/base/Log.h"
#include "engine/time/FrameLoop.h"

namespace engine {

static const std::thread::id mainThread = std::this_thread::get_id();

static PerRun<MainQueue> mainQueue;
MainQueue& TheMainQueue() { return *mainQueue; }
bool MainQueue::Made() { return mainQueue.Made(); }

MainQueue::MainQueue() { TheFrameLoop().Add(Phase::Results, {this, &MainQueue::Drain}); }

bool MainQueue::OnMainThread() { return std::this_thread::get_id() == mainThread; }

void MainQueue::Post(std::function<void()> action) {
    const std::lock_guard lock(lock_);
    actions_.push_back(std::move(action));
}
void MainQueue::Continue(std::function<void()> action) {
    if (OnMainThread()) action();
    else Post(std::move(action));
}
void MainQueue::Drain() {
    std::vector<std::function<void()>> now;
    {
        const std::lock_guard lock(lock_);
        now.swap(actions_);
    }
    for (auto& action : now) {
        try {
            action();
        } catch (...) { LogError("a posted action failed: " + WhatOf(std::current_exception())); }
    }
}

}  // namespace engine
