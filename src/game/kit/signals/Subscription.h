#pragma once
#include "engine/base/Prelude.h"

namespace game {

// A handle to one subscription. Forgetting it changes nothing; Dispose ends the subscription.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : end_(std::make_shared<std::function<void()>>(std::move(end))) {}
    explicit operator bool() const { return end_ != nullptr; }
    bool IsOver() const { return !end_ || !*end_; }
    void Dispose() const {
        if (IsOver()) return;
        std::exchange(*end_, nullptr)();
    }

private:
    std::shared_ptr<std::function<void()>> end_;
};

}  // namespace game
