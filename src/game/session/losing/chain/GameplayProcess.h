#pragma once
#include "engine/base/Log.h"

namespace game {

// One way to deal with something that happened in a play. What is not its business it passes on.
template <class T>
class IGameplayProcessChain {
public:
    virtual ~IGameplayProcessChain() = default;
    virtual int Priority() const = 0;
    virtual void Execute(const T& context) = 0;
    virtual void SetNext(IGameplayProcessChain* nextProcess) = 0;
    virtual void Dispose() = 0;
};

template <class T>
class GameplayProcess : public IGameplayProcessChain<T> {
public:
    explicit GameplayProcess(int priority) : priority_(priority) {}
    int Priority() const override { return priority_; }
    void SetNext(IGameplayProcessChain<T>* nextProcess) override { nextProcess_ = nextProcess; }
    void Dispose() override {}

protected:
    void PassOn(const T& context) const {
        if (nextProcess_) nextProcess_->Execute(context);
    }

private:
    const int priority_;
    IGameplayProcessChain<T>* nextProcess_ = nullptr;
};

// Asks the processes one after another, the highest priority first; equal ones in the order given.
template <class T>
class GameplayProcessHandler {
public:
    using Processes = std::vector<std::shared_ptr<IGameplayProcessChain<T>>>;
    explicit GameplayProcessHandler(Processes processes) : processes_(std::move(processes)) {
        std::erase(processes_, nullptr);
        BuildProcessChain();
    }
    void Execute(const T& context) {
        if (processChain_.empty()) return;
        BuildProcessChain();
        const Processes chain = processChain_;  // one of them may end the scene
        if (!chain.empty()) chain.front()->Execute(context);
    }
    void Dispose() {
        processChain_.clear();
        for (const auto& process : std::exchange(processes_, {})) process->Dispose();
    }

private:
    void BuildProcessChain() {
        Processes& chain = processChain_ = processes_;
        try {
            std::ranges::stable_sort(chain, std::greater(), [](const auto& process) { return process->Priority(); });
            for (std::size_t i = 1; i < chain.size(); ++i) chain[i - 1]->SetNext(chain[i].get());
        } catch (const std::exception& e) {
            engine::LogError(std::string("[GameplayProcessHandler] Error building gameplay process chain: ") +
                             e.what());
            chain.clear();
        }
    }

    Processes processes_, processChain_;
};

}  // namespace game
