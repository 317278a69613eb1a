#pragma once
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"
#include "game/kit/signals/SignalChannel.h"

namespace game {

// One kind of signal that a bus carries.
class ISignalDeclaration {
public:
    virtual ~ISignalDeclaration() = default;
};

struct AsyncNotEnabled : std::logic_error {
    AsyncNotEnabled(std::string_view use, std::string_view signal);
};

template <class Signal>
class SignalDeclaration : public ISignalDeclaration {
public:
    using Channel = SignalChannel<void(const Signal&)>;
    using AsyncChannel = SignalChannel<engine::Task<>(Signal, engine::CancelToken)>;

    explicit SignalDeclaration(bool enableAsync = false) {
        if (enableAsync) async_ = std::make_shared<AsyncChannel>();
    }

    bool IsAsync() const { return async_ != nullptr; }
    void Publish(const Signal& signal) const {
        channel_->Each([&](const engine::AnyDelegate& handler) { Channel::Handler::Call(handler, signal); });
    }
    Subscription Subscribe(const typename Channel::Handler& handler) const { return channel_->Subscribe(handler); }

    // Starts all handlers; over when all of them are, or with the first failure.
    engine::Task<> PublishAsync(const Signal& signal, const engine::CancelToken& token) const {
        if (!async_) throw AsyncNotEnabled("publishing", engine::NameOf<Signal>());
        std::vector<engine::Task<>> tasks;
        async_->Each([&](const engine::AnyDelegate& handler) {
            tasks.push_back(AsyncChannel::Handler::Call(handler, signal, token));
        });
        return engine::WhenAll(std::move(tasks));
    }
    Subscription SubscribeAsync(const typename AsyncChannel::Handler& handler) const {
        if (!async_) throw AsyncNotEnabled("subscribing", engine::NameOf<Signal>());
        return async_->Subscribe(handler);
    }

private:
    std::shared_ptr<Channel> channel_ = std::make_shared<Channel>();
    std::shared_ptr<AsyncChannel> async_;
};

// A signal that reaches only those who subscribed with an equal key.
template <class Key, class Signal>
class KeyedSignalDeclaration : public ISignalDeclaration {
public:
    using Handler = typename SignalDeclaration<Signal>::Channel::Handler;
    using AsyncHandler = typename SignalDeclaration<Signal>::AsyncChannel::Handler;

    explicit KeyedSignalDeclaration(bool enableAsync = false) : none_(enableAsync) {}
    void Publish(const Key& key, const Signal& signal) const { Known(key).Publish(signal); }
    Subscription Subscribe(const Key& key, const Handler& handler) { return Of(key).Subscribe(handler); }
    engine::Task<> PublishAsync(const Key& key, const Signal& signal, const engine::CancelToken& token) const {
        return Known(key).PublishAsync(signal, token);
    }
    Subscription SubscribeAsync(const Key& key, const AsyncHandler& handler) { return Of(key).SubscribeAsync(handler); }

private:
    const SignalDeclaration<Signal>& Known(const Key& key) const {
        const auto found = byKey_.find(key);
        return found == byKey_.end() ? none_ : found->second;
    }
    SignalDeclaration<Signal>& Of(const Key& key) { return byKey_.try_emplace(key, none_.IsAsync()).first->second; }
    const SignalDeclaration<Signal> none_;  // nobody ever subscribes to it
    std::unordered_map<Key, SignalDeclaration<Signal>> byKey_;
};

}  // namespace game
