#pragma once
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"

namespace game {

// Something to be loaded. It says itself when it is there: the task it loads by is not waited for.
class ILoadingOperation {
public:
    virtual ~ILoadingOperation() = default;
    virtual std::string Id() const = 0;
    virtual float TimeoutSeconds() const = 0;  // of one attempt
    virtual int MaxRetryCount() const = 0;     // further attempts after the first
    virtual engine::Task<> LoadAsync(engine::CancelToken token) = 0;
    virtual bool IsReadyToComplete() = 0;
    virtual void OnComplete() {}
    // All attempts have failed, or something that it needs has.
    virtual void OnError(const std::exception& /*error*/) {}

    // --- of the last attempt, written by the graph
    double Duration = 0;   // seconds
    double StartTime = 0;  // real seconds since the run began
};

}  // namespace game
