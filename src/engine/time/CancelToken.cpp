#include "engine/time/CancelToken.h"

#include "engine/base/Log.h"
#include "engine/time/Task.h"

namespace engine {

struct CancelToken::State {
    bool cancelled = false;
    std::vector<std::weak_ptr<std::function<void()>>> actions;

    void Cancel() {
        if (std::exchange(cancelled, true)) return;
        const auto now = std::move(actions);  // what runs may drop others, and this
        for (const auto& weak : now) {
            const auto action = weak.lock();
            if (!action) continue;
            try {
                (*action)();
            } catch (...) { LogError("what follows a cancellation failed: " + WhatOf(std::current_exception())); }
        }
    }
};

bool CancelToken::IsCancelled() const { return state_ && state_->cancelled; }
std::shared_ptr<void> CancelToken::OnCancel(std::function<void()> action) const {
    if (!state_) return nullptr;
    if (state_->cancelled) {
        action();
        return nullptr;
    }
    auto& actions = state_->actions;
    if (actions.size() == actions.capacity()) std::erase_if(actions, [](const auto& weak) { return weak.expired(); });
    auto held = std::make_shared<std::function<void()>>(std::move(action));
    actions.push_back(held);
    return held;
}

CancelSource::CancelSource() : state_(std::make_shared<CancelToken::State>()) {}
CancelSource::CancelSource(std::initializer_list<CancelToken> linked) : CancelSource() {
    for (const CancelToken& token : linked) {
        links_.push_back(token.OnCancel([state = std::weak_ptr(state_)] {
            if (const auto alive = state.lock()) alive->Cancel();
        }));
    }
}
void CancelSource::Cancel() const {
    const auto keep = state_;
    keep->Cancel();
}

}  // namespace engine
