#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/PerRun.h"
#include "engine/time/Errand.h"
#include "engine/time/MainQueue.h"

namespace engine {

// Threads for what would hold up a frame: reading, decoding, parsing. Work gets what it needs by value and touches
// neither objects nor the log's clock; its result arrives with a later frame.
//
//     const Pixels pixels = co_await TheWorkers().Run([file] { return Pixels::Load(file); });
class Workers {
public:
    explicit Workers(std::size_t threads = 0);  // 0: as many as the machine has to spare
    ~Workers();                                 // what has begun is finished, the rest dropped
    Workers(const Workers&) = delete;
    Workers& operator=(const Workers&) = delete;

    template <class F, class R = std::invoke_result_t<F&>>
    Task<R> Run(F work) {
        TaskSource<R> source;
        Post([this, source, errand = Errand(), work = std::move(work)]() mutable {
            struct Outcome {
                std::exception_ptr error;
                std::conditional_t<std::is_void_v<R>, char, std::optional<R>> value{};
            };
            auto outcome = std::make_shared<Outcome>();
            try {
                if constexpr (std::is_void_v<R>) work();
                else outcome->value.emplace(work());
            } catch (...) { outcome->error = std::current_exception(); }
            main_.Post([source = std::move(source), errand, outcome] {
                if (outcome->error) source.Fail(outcome->error);
                else if constexpr (std::is_void_v<R>) source.Complete();
                else source.Complete(std::move(*outcome->value));
            });
        });
        return source.Task();
    }

private:
    void Post(std::function<void()> work);
    void Work();
    MainQueue& main_;
    std::mutex lock_;
    std::condition_variable wake_;
    std::deque<std::function<void()>> waiting_;
    bool closing_ = false;
    std::vector<std::thread> threads_;
};

Workers& TheWorkers();

}  // namespace engine
