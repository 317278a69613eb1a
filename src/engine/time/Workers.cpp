/*
 * Runs posted functions on a fixed set of threads that share one queue under one lock; Run wraps
 * its work so that the outcome goes back through the main queue.
 */
#include "engine/time/Workers.h"

namespace engine {

Workers& TheWorkers() {
    static PerRun<Workers> workers;
    return *workers;
}

Workers::Workers(std::size_t threads) : main_(TheMainQueue()) {
    // The core count may be given as 0, which clamps to 3 and leaves 2 threads; 16 cores clamp to
    // 9 and leave 8.
    if (threads == 0) threads = std::clamp(std::thread::hardware_concurrency(), 3u, 9u) - 1;
    while (threads_.size() < threads) threads_.emplace_back([this] { Work(); });
}
Workers::~Workers() {
    {
        const std::lock_guard lock(lock_);
        closing_ = true;
    }
    wake_.notify_all();
    for (std::thread& thread : threads_) thread.join();
}
void Workers::Post(std::function<void()> work) {
    {
        const std::lock_guard lock(lock_);
        waiting_.push_back(std::move(work));
    }
    wake_.notify_one();
}
void Workers::Work() {
    for (std::unique_lock lock(lock_);;) {
        wake_.wait(lock, [this] { return closing_ || !waiting_.empty(); });
        if (closing_) return;
        auto work = std::move(waiting_.front());
        waiting_.pop_front();
        lock.unlock();
        work();
        // Frees what the work captured while the lock is still open, so destructors hold up no
        // other thread.
        work = nullptr;
        lock.lock();
    }
}

}  // namespace engine
