/*
 * Passes an event through middlewares in the order in which they were added. All work on the same
 * parameters in place, so a later one sees what the earlier ones changed. The pipeline is a
 * middleware itself and can be a step in another.
 */
#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/types/Any.h"

namespace game {

using AnalyticsParameters = engine::OrderedMap<std::string, engine::Any>;

// Changes an event on its way to analytics.
class IAnalyticMiddleware {
public:
    virtual ~IAnalyticMiddleware() = default;
    virtual void Process(const std::string& eventName, AnalyticsParameters& parameters) = 0;
};

class AnalyticsMiddlewarePipeline : public IAnalyticMiddleware {
public:
    // Must not be null, as Process calls each entry without a check.
    void Use(std::shared_ptr<IAnalyticMiddleware> middleware) { middlewares_.push_back(std::move(middleware)); }
    void Process(const std::string& eventName, AnalyticsParameters& parameters) override {
        for (const auto& middleware : middlewares_) middleware->Process(eventName, parameters);
    }

private:
    std::vector<std::shared_ptr<IAnalyticMiddleware>> middlewares_;
};

}  // namespace game
