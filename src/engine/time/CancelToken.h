#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Tells work that nobody wants it any more. A task that takes a CancelToken ends by it: the wait it is in throws
// Cancelled, or the next one it comes to.
class CancelToken {
public:
    CancelToken() = default;  // never cancelled
    bool IsCancelled() const;
    // Runs when it is cancelled, at once when it already is. The answer takes the action back when it goes.
    [[nodiscard]] std::shared_ptr<void> OnCancel(std::function<void()> action) const;

private:
    friend class CancelSource;
    struct State;
    explicit CancelToken(std::shared_ptr<State> state) : state_(std::move(state)) {}
    std::shared_ptr<State> state_;
};

class CancelSource {
public:
    CancelSource();
    CancelSource(std::initializer_list<CancelToken> linked);  // is cancelled with any of these, too
    CancelToken Token() const { return CancelToken(state_); }
    bool IsCancelled() const { return Token().IsCancelled(); }
    void Cancel() const;

private:
    std::shared_ptr<CancelToken::State> state_;
    std::vector<std::shared_ptr<void>> links_;
};

}  // namespace engine
