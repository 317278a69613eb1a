#pragma once
#include "engine/base/Prelude.h"

namespace game {

// One way to deal with something that happened in a play. What is not its business it passes on.
template <class T>
class GameplayProcess {
public:
    explicit GameplayProcess(int priority) : priority_(priority) {}
    virtual ~GameplayProcess() = default;
    GameplayProcess(const GameplayProcess&) = delete;
    GameplayProcess& operator=(const GameplayProcess&) = delete;

    int Priority() const { return priority_; }
    void SetNext(GameplayProcess* next) { next_ = next; }
    virtual void Execute(const T& context) = 0;

protected:
    void PassOn(const T& context) const {
        if (next_) next_->Execute(context);
    }

private:
    const int priority_;
    GameplayProcess* next_ = nullptr;
};

// Asks the processes one after another, the highest priority first; equal ones in the order given.
template <class T>
class GameplayProcessHandler {
public:
    using Processes = std::vector<std::shared_ptr<GameplayProcess<T>>>;
    explicit GameplayProcessHandler(Processes processes) : processes_(std::move(processes)) {
        std::erase(processes_, nullptr);
        std::ranges::stable_sort(processes_, std::greater(), [](const auto& process) { return process->Priority(); });
        for (std::size_t i = 1; i < processes_.size(); ++i) processes_[i - 1]->SetNext(processes_[i].get());
    }
    void Execute(const T& context) const {
        if (!processes_.empty()) processes_.front()->Execute(context);
    }
    void Dispose() { processes_.clear(); }

private:
    Processes processes_;
};

}  // namespace game
